/*
 * Checks how SpriteProvider fetches pictures, keeps them and reports failures, with the Download
 * method here in place of the network. Download notes each address in _asked, so the tests can
 * tell a real request from an answer that came from elsewhere. The banner image lives in a running
 * game, whose frames carry the downloads to their end.
 */
namespace Hollowmere.GameTests;

/// <summary>Tests sprites that are downloaded.</summary>
public sealed class SpriteTests : IDisposable
{
    static readonly byte[] OnePixel = Convert.FromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==");

    readonly RunningGame _game = new();
    readonly List<string> _asked = [];
    readonly Image _image;

    public SpriteTests()
    {
        _game.Start();
        _image = new SceneObject("Banner", RunningGame.Find<UiScreensBehaviour>()!.Transform).Add<Image>();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void One_is_fetched_once_and_comes_from_the_disk_the_next_time()
    {
        // The second provider has a download manager of its own, yet _asked must still hold one
        // address, so its picture cannot have come from a request.
        foreach (var provider in (SpriteProvider[])[NewProvider(), NewProvider()])
        {
            var standIn = _image.Sprite = provider.GetSprite("#summer");
            Assert.Same(standIn, provider.GetSprite("#summer"));
            _game.Until(() => _image.Sprite != standIn && _image.Color == Color.White);
            Assert.Same(_image.Sprite, provider.GetSprite("#summer"));
            Assert.Equal(["http://cdn/Sprites/summer.png"], _asked);
        }
    }

    [Fact]
    public void One_that_fails_says_so_and_is_tried_again_when_it_is_wanted_again()
    {
        var provider = NewProvider();
        int failures = 0;
        for (int attempt = 1; attempt <= 2; attempt++)
        {
            provider.RegisterSpriteDownloadErrorCallback(provider.GetSprite("#lost")!, () => failures++);
            _game.Until(() => failures == attempt);
        }
        // None of these ids may lead to a request: _asked still has the two attempts at "#lost".
        Assert.All((string[])["#../outside", "#", "$nowhere/gift", "$icon/nothing", ""], id => Assert.Null(provider.GetSprite(id)));
        Assert.Equal(2, _asked.Count);
        Assert.Same(provider.GetSprite("icon/list"), provider.GetSprite("$icon/list"));
    }

    SpriteProvider NewProvider() => new(new SpriteDownloadManager(static () => "http://cdn/Sprites", Download), "icon");

    Task<RequestResult> Download(string url)
    {
        _asked.Add(url);
        return Task.FromResult(url.Contains("lost") ? RequestResult.Fail("Not found", 404) : RequestResult.Ok(OnePixel));
    }
}

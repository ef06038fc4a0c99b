/*
 * Plays a content server in memory and checks that fetched files win over shipped ones, last into
 * a second start of the game and go when the cache is cleared. Entry builds the catalog lines,
 * Shelf answers the requests and Wait keeps the game running until a task is done. The steps build
 * on one another: the catalog is checked, then updated, and only then do loads go to the server.
 * The count of requests at the end covers the whole run.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Engine.Tests;

public sealed class RemoteContentTests
{
    const string Old = "<Object id='Old' />", New = "<Object id='New' />";

    /// <summary>
    /// The size counts characters, which equals the bytes served only while the texts are ASCII, as
    /// they are here. The needs go in as they stand, so the caller brings the quotes around each
    /// address.
    /// </summary>
    static string Entry(string address, string file, string text, string needs = "", string? hash = null) =>
        $$"""{"address":"{{address}}","file":"{{file}}","size":{{text.Length}},"needs":[{{needs}}],"sha256":"{{hash ?? Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)))}}"}""";

    static async Task<T> Wait<T>(ContentFolder content, Task<T> task)
    {
        // Runs at most 2000 frames with a pause of a millisecond after each, which gives the
        // downloads time. A task still open after that is awaited without further frames.
        for (int i = 0; i < 2000 && !task.IsCompleted; i++)
        {
            content.Game.Run(0.01f);
            Thread.Sleep(1);
        }
        return await task;
    }

    [Fact]
    public async Task Fetched_content_wins_over_what_shipped_and_outlives_the_game()
    {
        using var content = new ContentFolder(("ui/Sign.xml", Old), ("ui/Post.xml", Old));
        var shelf = new Shelf
        {
            ["catalog.json"] = $"[{Entry("Sign", "ui/Sign.xml", New, "\"Post\"")},{Entry("Post", "ui/Post.xml", New)},{Entry("Bad", "ui/Bad.xml", New, hash: new string('0', 64))}]",
            ["ui/Sign.xml"] = New,
            ["ui/Post.xml"] = New,
            ["ui/Bad.xml"] = New,
        };
        // The folder lies beside the content folder, not in it, and its path is kept so that the
        // second start can use the same one.
        string data = Host.Current.DataFolder = Path.Combine(content.Path, "..", "data");
        Assets.SetRemote(new Uri("https://example.test/"), new HttpClient(shelf));
        Assert.Equal("Old", Assets.Load<SceneObject>("Sign").Name);

        Assert.True(await Wait(content, Assets.CheckCatalogs()));
        Assets.UpdateCatalogs();
        Assert.False(await Wait(content, Assets.CheckCatalogs()));
        var sign = Assets.LoadAsync<SceneObject>("Sign");
        Assert.Equal("New", (await Wait(content, sign.Task)).Name);
        // Sign needs Post, so the status adds up both: two files of 19 characters make 38, though
        // their equal content is fetched once.
        Assert.Equal(new(2 * New.Length, 2 * New.Length), sign.DownloadStatus);
        Assert.Equal("New", Assets.Load<SceneObject>("Post").Name);
        // The hash in its entry isn't that of the text the shelf serves, so the load fails after
        // the download.
        var damaged = await Assert.ThrowsAsync<ContentException>(() => Wait(content, Assets.LoadAsync<SceneObject>("Bad").Task));
        Assert.Equal("'ui/Bad.xml' arrived damaged.", damaged.Message);

        string next = await Wait(content, Task.Run(() =>                  // the next start of the game
        {
            using var game = Headless.Start(content.Path);
            Host.Current.DataFolder = data;
            return Assets.Load<SceneObject>("Sign").Name;
        }, TestContext.Current.CancellationToken));
        Assert.Equal("New", next);

        Assets.ClearCache();
        Assert.Equal("Old", Assets.Load<SceneObject>("Sign").Name);
        Assert.Equal(4, shelf.Asked);                                    // 2 for the catalog, 1 for Bad, 1 for the two equal files
    }

    sealed class Shelf : HttpMessageHandler
    {
        readonly Dictionary<string, string> _files = [];

        public int Asked { get; private set; }
        public string this[string file] { set => _files[file] = value; }

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Counted before the lookup, so a request for an unknown file counts too. The path
            // loses its leading slash to match the keys: "/ui/Sign.xml" becomes "ui/Sign.xml".
            Asked++;
            bool known = _files.TryGetValue(request.RequestUri!.AbsolutePath[1..], out string? text);
            return Task.FromResult(
                new HttpResponseMessage(known ? HttpStatusCode.OK : HttpStatusCode.NotFound) { Content = new StringContent(text ?? "") });
        }
    }
}

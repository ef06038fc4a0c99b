using Hollowmere.CoreTests.Backend;

namespace Hollowmere.GameTests;

/// <summary>Tests the game with the real server behind another one, which replaces some of its answers.</summary>
public sealed class BadServerTests
{
    [Fact]
    public void Whatever_goes_wrong_the_player_reads_what_it_is_and_plays_on_after_a_restart()
    {
        (string Path, string Answer)? fault = null;
        Task<Uri>? real = null;
        using var line = new TestServer(async request =>
        {
            byte[] answer = await request.Ask(await real!);
            if (fault is { } bad && request.Path.Contains(bad.Path)) await request.Send(bad.Answer);
            else await request.Connection.WriteAsync(answer);
        });
        using var game = new RunningGame();
        real = game.Through(line);
        game.Start();

        foreach (var (path, answer, text) in (ReadOnlySpan<(string, string, string)>)
        [
            ("/commands/batch", "<html>Log in to this network!</html>", "SYS004".Translate()),
            ("/commands/batch", """{"Success":false,"Error":{"Code":3}}""", "SYS005".Translate()),
            ("/commands/batch", """{"Success":false,"RequestId":"0123456789","Error":{"Code":49999,"Message":"The signals are wrong."}}""",
                "The signals are wrong. (01234567)"),
            ("/definitions/", "half a file", $"{"SYS004".Translate()}<br>{"start.failed.definitions".Translate()}"),
        ])
        {
            fault = (path, answer);
            game.Application.Backend.ForceHeartbeat();
            if (path == "/definitions/")
            {
                AtomicFile.Write(Path.Combine(Device.DataFolder, "data.sqlite"), "damaged");
                game.Application.Restart();
            }
            game.Until(() => RunningGame.Find<ServerErrorPopup>() != null);
            var popup = RunningGame.Find<ServerErrorPopup>()!;
            List<Text> texts = [];
            popup.GetAllInChildren(texts);
            Assert.Contains(text, texts.Select(shown => shown.Value));

            fault = null;
            var before = game.Application;
            popup.GetInChildren<Button>()!.Click();
            game.Until(() => RunningGame.Find<ApplicationContextComponent>() is { Application: { } now } && now != before);
            game.Start();
        }
    }
}

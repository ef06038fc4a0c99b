using Hollowmere.DevTools;

namespace Hollowmere.GameTests;

/// <summary>Runs alone, since the whole process shares one log: an error in another test's game would stop the tester, too.</summary>
[Collection("alone")]
public sealed class AutoTesterTests
{
    [Fact]
    public void It_presses_until_the_first_error()
    {
        using var game = new RunningGame();
        game.Start();
        var everything = new SceneObject("Everything", RunningGame.Find<UiScreensBehaviour>()!.Transform);
        everything.Rect!.SizeDelta = new(9000);
        everything.Add<Image>();
        int presses = 0;
        everything.Add<Button>().Clicked.Add(() => presses++);
        var tester = RunningGame.Find<AutoTesterBehaviour>()!;
        tester.AutoClickEnabled = true;
        Log.Warning("Only a warning.");
        game.Until(() => presses > 5);
        Log.Error("An error that the test wants.");
        game.Run(0.1f);
        Assert.False(tester.AutoClickEnabled);
    }
}

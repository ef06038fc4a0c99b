namespace Hollowmere.DevTools;

/// <summary>Adds something for developers to the game, as soon as the player is at his station.</summary>
public abstract class TestScene : OrvelKestraBehavior<PresentationContext>
{
    protected abstract void Begin();

    protected override void WhenStarted() => Run(AwaitGame());

    IEnumerator<Wait> AwaitGame()
    {
        yield return Wait.Until(() => RunsGame(Context));
        Begin();
    }

    /// <summary>The scene is there before anything else.</summary>
    static bool RunsGame(PresentationContext? context) => context?.GameModel?.Definitions != null && context.Screens.HasScreens
        && context.Screens.GetActiveScreens<StationReworkWorldScreenBehaviour>().Any();
}

namespace Hollowmere.DevTools;

/// <summary>Adds something for developers to the game, as soon as the player is at the station.</summary>
public abstract class TestScene : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>Whether a scene is loaded that shows trees even if they are switched off.</summary>
    public static bool ShowsTrees { get; private set; }

    protected virtual bool NeedsTrees => false;

    protected abstract void Begin();

    /// <summary>Returns a camera that can turn about objects of the station.</summary>
    protected MouseOrbitImproved AddOrbitCamera() =>
        Context.Screens.GetSpecificScreen<StationScreen>()!.MainCamera!.Object.Add<MouseOrbitImproved>();

    protected override void WhenCreated() => ShowsTrees = NeedsTrees;

    protected override void WhenStarted() => Run(AwaitGame());
    protected override void WhenDestroyed() => ShowsTrees = false;

    IEnumerator<Wait> AwaitGame()
    {
        yield return Wait.Until(() => RunsGame(Context));
        Begin();
    }

    /// <summary>Whether the game is ready. The test scene is created before the definitions are loaded and any screen is shown.</summary>
    static bool RunsGame(PresentationContext? context) => context?.GameModel?.Definitions != null && context.Screens.HasScreens
        && context.Screens.GetActiveScreens<StationScreen>().Any();
}

namespace Hollowmere.Presentation;

/// <summary>
/// Copies templates in the time that is left between two frames. Copying all vehicles of a train at once would delay a frame.
/// </summary>
sealed class AssetCopier : Behaviour
{
    public void Begin(Action copy) => Run(WhenIdle(copy));

    protected override void WhenCreated() => Scenes.Keep(Object);

    static IEnumerator<Wait> WhenIdle(Action copy)
    {
        yield return Wait.Idle;
        copy();
    }
}

namespace Hollowmere.Presentation;

/// <summary>Copies templates in the rest between two frames: all vehicles of a train would make one of them long.</summary>
sealed class AssetCopier : Behaviour
{
    public void Begin(Action copy) => Run(InRest(copy));

    protected override void WhenCreated() => Scenes.Keep(Object);

    static IEnumerator<Wait> InRest(Action copy)
    {
        yield return Wait.Rest;
        copy();
    }
}

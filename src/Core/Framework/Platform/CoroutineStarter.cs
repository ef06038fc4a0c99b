namespace Corvane.Common.Utils;

/// <summary>Runs routines for code that is no behaviour.</summary>
public interface ICoroutineStarter
{
    Routine StartCoroutine(IEnumerator<Wait> routine);
    void StopCoroutine(Routine routine);
}

public sealed class CoroutineStarter : Behaviour, ICoroutineStarter
{
    /// <summary>One per game, created at the first use.</summary>
    public static ICoroutineStarter Instance => Host.Current.Get<Holder>().Starter;

    public Routine StartCoroutine(IEnumerator<Wait> routine) => Run(routine);

    public void StopCoroutine(Routine routine) => routine.Stop();

    protected override void WhenCreated() => Scenes.Keep(Object);

    sealed class Holder
    {
        public CoroutineStarter Starter { get; } = new SceneObject(nameof(CoroutineStarter)).Add<CoroutineStarter>();
    }
}

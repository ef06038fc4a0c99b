/*
 * Runs an action once after a wait, as a routine on a scene object of its own. Callers keep the
 * returned routine to stop the action before it runs.
 */
namespace Corvane.Common.Ads;

/// <summary>Delays in real time: the game's clock may stand still behind an advert.</summary>
public sealed class CoroutineRunner : Behaviour
{
    public static CoroutineRunner Create()
    {
        var runner = new SceneObject(nameof(CoroutineRunner)).Add<CoroutineRunner>();
        Scenes.Keep(runner.Object);
        return runner;
    }

    public Routine? ExecuteWithDelay(TimeSpan delay, Action action) => Execute(Wait.RealSeconds((float)delay.TotalSeconds), action);
    public Routine? ExecuteNextFrame(Action action) => Execute(Wait.EndOfFrame, action);

    /// <summary>
    /// Once the runner is destroyed this returns null and the action never runs.
    /// </summary>
    Routine? Execute(Wait wait, Action action) => this.Alive() ? Run(Steps(wait, action)) : null;

    static IEnumerator<Wait> Steps(Wait wait, Action action)
    {
        yield return wait;
        action();
    }
}

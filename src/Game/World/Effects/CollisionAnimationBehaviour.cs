namespace Hollowmere.World;

/// <summary>Plays a timeline whenever a train runs into its zone.</summary>
public sealed class CollisionAnimationBehaviour : Behaviour
{
    [Wire] Director _playableDirector = null!;

    AITrainBehaviour? _train;

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AITrainBehaviour>() is not { } train || _playableDirector.Clip is not { } timeline) return;
        if (train == _train && _playableDirector.Playing) return;      // the timeline is already playing for an earlier wagon of this train
        _train = train;
        _playableDirector.Play(timeline);
    }

    /// <summary>Shows the end of the timeline, where everything is as before it.</summary>
    protected override void WhenDisabled() => _playableDirector.Time = _playableDirector.Length;
}

namespace Hollowmere.World;

/// <summary>The root of an effect's template. Its particles begin as soon as a copy appears.</summary>
public sealed class EffectPrefabBehaviour : Behaviour;

/// <summary>An effect, and where it is played.</summary>
[Wire]
public sealed class EffectParameters
{
    public EffectPrefabBehaviour Effect { get; private set; } = null!;

    /// <summary>The places at which a copy of the effect appears.</summary>
    public List<Transform> Positions { get; private set; } = [];

    /// <summary>Seconds until a copy disappears.</summary>
    public float Lifetime { get; private set; } = 2;
}

/// <summary>Plays effects. The copies of an effect come from the pool, so an effect that isn't playing needs no objects.</summary>
public sealed class ParticlePlayerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<EffectParameters> _particles = [];

    readonly List<EffectPrefabBehaviour> _playing = [];

    public void Play()
    {
        foreach (var effect in _particles)
            foreach (var position in effect.Positions) Run(Play(effect, position));
    }

    protected override void WhenDisabled()
    {
        foreach (var copy in _playing) Context.Pool.Return(copy);
        _playing.Clear();
    }

    IEnumerator<Wait> Play(EffectParameters effect, Transform position)
    {
        var copy = Context.Pool.Retrieve(effect.Effect, position)!;
        (copy.Transform.LocalPosition, copy.Transform.LocalRotation) = (default, Quaternion.Identity);
        _playing.Add(copy);
        yield return Wait.Seconds(effect.Lifetime);
        _playing.Remove(copy);
        Context.Pool.Return(copy);
    }
}

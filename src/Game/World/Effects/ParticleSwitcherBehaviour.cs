namespace Hollowmere.World;

/// <summary>
/// Plays the effect that belongs to a look. If there are more looks than effects, the rest of the looks share the last effect.
/// </summary>
public sealed class ParticleSwitcherBehaviour : Behaviour, IParticleSwitcher
{
    [Wire]
    public List<ParticlePlayerBehaviour> Players { get; private set; } = [];

    public void SelectParticle(int index)
    {
        if (Players.Count > 0) Players[Math.Clamp(index, 0, Players.Count - 1)].Play();
    }
}

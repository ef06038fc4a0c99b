namespace Hollowmere.World;

/// <summary>Plays the effect that belongs to a look. Looks beyond the last effect use that.</summary>
public sealed class ParticleSwitcherBehaviour : Behaviour, IParticleSwitcher
{
    [Wire] List<ParticlePlayerBehaviour> _players = [];

    public void SelectParticle(int index)
    {
        if (_players.Count > 0) _players[Math.Clamp(index, 0, _players.Count - 1)].Play();
    }
}

/// <summary>Plays all particles below its object as one effect.</summary>
public sealed class ParticlePlayerBehaviour : Behaviour
{
    readonly List<Particles> _particles = [];

    public void Play()
    {
        if (_particles.Count == 0) GetAllInChildren(_particles);
        foreach (var one in _particles) one.Play();
    }
}

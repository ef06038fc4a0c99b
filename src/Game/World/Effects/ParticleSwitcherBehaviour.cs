namespace Hollowmere.World;

/// <summary>Plays what belongs to a look when something takes it; later looks keep the last.</summary>
public sealed class ParticleSwitcherBehaviour : Behaviour, IParticleSwitcher
{
    [Wire] List<ParticlePlayerBehaviour> _players = [];

    public void SelectParticle(int index)
    {
        if (_players.Count > 0) _players[Math.Clamp(index, 0, _players.Count - 1)].Play();
    }
}

/// <summary>Several bursts that make one effect: all that are below it.</summary>
public sealed class ParticlePlayerBehaviour : Behaviour
{
    readonly List<Particles> _particles = [];

    public void Play()
    {
        if (_particles.Count == 0) GetAllInChildren(_particles);
        foreach (var one in _particles) one.Play();
    }
}

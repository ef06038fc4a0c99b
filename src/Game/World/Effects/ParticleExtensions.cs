namespace Hollowmere.World;

/// <summary>Particles are played and stopped together with all that stand below them.</summary>
static class ParticleExtensions
{
    /// <summary>Removes the particles that are still in the air, and begins again.</summary>
    public static void Restart(this IEnumerable<Particles> systems) => ForAll(systems, static one =>
    {
        one.Clear();
        one.Play();
    });

    /// <summary>Emits no more particles. Those in the air fade as usual.</summary>
    public static void Stop(this IEnumerable<Particles> systems) => ForAll(systems, static one => one.Stop());

    static void ForAll(IEnumerable<Particles> systems, Action<Particles> action)
    {
        using var loan = ListPool<Particles>.Get(out var all);
        foreach (var system in systems) system.GetAllInChildren(all);
        all.ForEach(action);
    }
}

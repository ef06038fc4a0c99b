namespace Hollowmere.World;

/// <summary>Particles are played and stopped together with all that stand below them.</summary>
static class ParticleExtensions
{
    /// <summary>Removes what still flies, and begins anew.</summary>
    public static void Restart(this IEnumerable<Particles> systems) => ForAll(systems, static one =>
    {
        one.Clear();
        one.Play();
    });

    /// <summary>Emits nothing more. What flies already fades as usual.</summary>
    public static void Stop(this IEnumerable<Particles> systems) => ForAll(systems, static one => one.Stop());

    static void ForAll(IEnumerable<Particles> systems, Action<Particles> action)
    {
        using var loan = ListPool<Particles>.Get(out var all);
        foreach (var system in systems) system.GetAllInChildren(all);
        all.ForEach(action);
    }
}

namespace Hollowmere.World;

/// <summary>Holds back the smoke and the particles of what passes through its zone, as a bridge over the rails does.</summary>
public sealed class ParticleColliderBehaviour : Behaviour
{
    [Wire] bool _disableOnEnter = true, _enableOnExit = true;

    protected override void WhenEntered(Collider c)
    {
        if (_disableOnEnter) Hold(c, isHeld: true);
    }

    protected override void WhenLeft(Collider c)
    {
        if (_enableOnExit) Hold(c, isHeld: false);
    }

    static void Hold(Collider visitor, bool isHeld)
    {
        using var smokeLoan = ListPool<Smoke>.Get(out var smokes);
        using var particlesLoan = ListPool<Particles>.Get(out var systems);
        visitor.GetAllInChildren(smokes);
        visitor.GetAllInChildren(systems);
        foreach (var smoke in smokes) smoke.IsHeld = isHeld;
        foreach (var system in systems)
        {
            if (isHeld) system.Stop();
            else system.Play();
        }
    }
}

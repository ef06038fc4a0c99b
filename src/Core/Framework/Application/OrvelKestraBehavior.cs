namespace Hollowmere;

/// <summary>
/// The base of behaviours that need a module context: all of one context type share it, without any wiring. What they register and
/// schedule ends by itself when they are disabled, and what they begin in <see cref="Behaviour.WhenCreated"/> when they are destroyed.
/// </summary>
public class OrvelKestraBehavior<T> : ListeningBehaviour where T : ModuleContext
{
    static readonly PerGame<T> Shared = new();

    public T Context => Shared.Value!;

    public static void Inject(T context) => Shared.Value = context;

    protected sealed override ModuleContext EventContext => Context;
}

namespace Hollowmere;

/// <summary>
/// The base class of behaviours that need a module context. All behaviours with the same context type share the context. Events and timers
/// end automatically when the behaviour is disabled, and those begun in <see cref="Behaviour.WhenCreated"/> when it is destroyed.
/// </summary>
public class OrvelKestraBehavior<T> : ListeningBehaviour where T : ModuleContext
{
    static readonly PerGame<T> Shared = new();

    public T Context => Shared.Value!;

    public static void Inject(T context) => Shared.Value = context;

    protected sealed override ModuleContext EventContext => Context;
}

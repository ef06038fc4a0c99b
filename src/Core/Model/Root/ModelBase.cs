namespace Hollowmere.Models;

/// <summary>The state of one feature. Only commands change it.</summary>
public abstract class ModelBase : IDisposable
{
    protected GameModelContext Context { get; private set; } = null!;

    public virtual void Init(GameModelContext context, object? data) => Context = context;

    public abstract void PostInit(object? data);

    /// <summary>
    /// Returns the wire state from which <see cref="Init"/> would build this model again. The order of its lists must not depend on what
    /// happened before (they are sorted where the model keeps a dictionary), since the server compares its own state with the client's.
    /// </summary>
    public abstract object Export();

    public virtual void Dispose() => GC.SuppressFinalize(this);
}

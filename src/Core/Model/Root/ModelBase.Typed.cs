namespace Hollowmere.Models;

/// <summary>A feature model that is built from the wire record <typeparamref name="TData"/>.</summary>
public abstract class ModelBase<TData> : ModelBase where TData : class
{
    readonly Cleanup _cleanup = new();

    public sealed override void Init(GameModelContext context, object? data)
    {
        base.Init(context, data);
        Init(data as TData);
    }

    public sealed override void PostInit(object? data) => PostInit(data as TData);

    /// <summary>
    /// Builds the state from the wire record, the definitions and the server time alone: other models may not exist yet.
    /// The record is null when the initial data has no entry for this model.
    /// </summary>
    protected abstract void Init(TData? initialData);

    /// <summary>Links this model to the others, which all exist by now.</summary>
    protected virtual void PostInit(TData? initialData) { }

    /// <summary>The exact inverse of <see cref="Init(TData?)"/>: a new record that shares no list with the model.</summary>
    public abstract override TData Export();

    public override void Dispose()
    {
        _cleanup.End();
        base.Dispose();
    }

    /// <summary>Registers an event handler until the model is disposed.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);

    protected void TriggerEvent(IEvent data) => Context.EventAggregator.Trigger(data);

    /// <summary>Raises an event at the next tick, when the whole change is done.</summary>
    protected void TriggerEventAsync(IEvent data) => Context.EventAggregator.TriggerAsync(data);
}

namespace Hollowmere.World;

public sealed class WaitForInteractionTaskSettings : ConvoyTaskSettings
{
    public ConvoyInteraction Interaction { get; set; } = ConvoyInteraction.Unload;

    public override ConvoyTask Create() => new WaitForInteractionTask(Interaction);
}

/// <summary>Keeps a convoy waiting until the player has done what the convoy came for, such as unloading it.</summary>
public sealed class WaitForInteractionTask(ConvoyInteraction interaction) : ConvoyTask
{
    ConvoyInteractionHandler? _handler;

    public override void Start()
    {
        var own = Data.InteractionOverride == ConvoyInteraction.Invalid ? interaction : Data.InteractionOverride;
        _handler = own == ConvoyInteraction.None ? null : ConvoyInteractionFactory.Create(own);
        if (_handler == null && own != ConvoyInteraction.None)
            Log.Warning(
                $"No interaction handler set for '{Data}' with interaction set to '{own}'! Skipping task..", ConvoySystem.LogTag);
        State = _handler == null ? AITaskState.Done : AITaskState.Running;
        _handler?.Init(Data, Context, ForceFinish).Start();
    }

    public override void Tick(float deltaTime) => _handler?.Tick();

    public override void End()
    {
        _handler?.End();
        if (Data.HornAudioGameObject.Alive())
            Context.Sounds.PlayAudioClipSpatial(Data.Parameters.HornSound, Data.HornAudioGameObject, loop: false);
    }

    public void ForceFinish() => State = AITaskState.Done;
}

/// <summary>Shows a marker over a waiting convoy, and handles the clicks on it.</summary>
public abstract class ConvoyInteractionHandler
{
    readonly Cleanup _cleanup = new();

    protected ConvoyData Convoy { get; private set; } = null!;
    protected PresentationContext Context { get; private set; } = null!;
    protected Action Finish { get; private set; } = null!;

    public ConvoyInteractionHandler Init(ConvoyData convoy, PresentationContext context, Action onInteractionFinished)
    {
        (Convoy, Context, Finish) = (convoy, context, onInteractionFinished);
        return this;
    }

    public abstract void Start();
    public virtual void Tick() { }

    /// <summary>Removes the marker. Called however the wait has ended.</summary>
    public virtual void End()
    {
        _cleanup.End();
        if (Convoy.ClickHandler.Alive()) Convoy.ClickHandler.SetOnClickOverride(null);
        if (Convoy.MarkerParent is { } pivot) Context.Markers.Remove(pivot);
    }

    /// <summary>Listens to an event until the wait ends.</summary>
    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);

    /// <summary>Calls an update once a second until the wait ends, for what takes too long to be checked in every frame.</summary>
    protected void ScheduleEachSecond(ScheduledUpdate update) => _cleanup.Schedule(Context, update, 1, 1);
}

static class ConvoyInteractionFactory
{
    public static ConvoyInteractionHandler? Create(ConvoyInteraction interaction) => interaction switch
    {
        ConvoyInteraction.Unload => new UnloadTrainInteractionHandler(),
        ConvoyInteraction.DailyReward => new DailyRewardInteractionHandler(),
        ConvoyInteraction.SpecialOfferPromo => new SpecialOfferPromoInteractionHandler(),
        ConvoyInteraction.PassOfferPromo => new PassPromoInteractionHandler(),
        ConvoyInteraction.OfferWallPromo => new OfferWallInteractionHandler(),
        _ => null,
    };
}

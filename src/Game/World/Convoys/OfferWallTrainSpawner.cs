namespace Hollowmere.World;

/// <summary>Brings a train for each reminder of the partners' offers. During a promotion, the train is twice as long.</summary>
public sealed class OfferWallTrainSpawner : PromoTrainSpawner
{
    const string Settings = "offer_wall";
    const int DefaultTrain = 11001, DefaultWagon = 39, DefaultWagons = 4;

    /// <summary>The time of the last reminder for which a train has come.</summary>
    DateTime? _reminded;

    public static bool IsAvailable(PresentationContext context) =>
        context.HasFeature(Feature.OfferWall) && context.OfferWall.IsAvailable(context.OfferWall.GetPlacement());

    public static TrainDefinition GetEngine(PresentationContext context) =>
        context.GetEngine(context.Definitions.GetSetting(Settings, GameSettingKey.TrainId).Get(DefaultTrain));

    public static IReadOnlyList<string> SelectWagons(PresentationContext context)
    {
        int wagon = context.Definitions.GetSetting(Settings, GameSettingKey.WagonId).Get(DefaultWagon);
        int length = context.Definitions.GetSetting(Settings, GameSettingKey.WagonCount).Get(DefaultWagons);
        return [.. Enumerable.Repeat(TrainWagonSelector.GetWagonAsset(wagon, context), context.OfferWall.Promotion == null ? length : length * 2)];
    }

    public override ConvoyData? SpawnTrain(ConvoyAssignment assignment, ConvoyInstancesManager instancesManager)
    {
        if (!IsAvailable(Context)) return null;
        var convoy = instancesManager.Spawn(GetEngine(Context).ConvoyOf(SelectWagons(Context), Transform), assignment);
        if (convoy == null) return null;
        _reminded = Context.GetModel<IOfferWallModel>().Reminder?.SpawnsAt;
        Context.ReportOfferWallTrain();
        return convoy.WithInteraction(ConvoyInteraction.OfferWallPromo);
    }

    protected override void WhenEnabled()
    {
        RegisterEvent<OfferWallEvents.OnOfferWallReminderReceived>(e => ScheduleTrain(e.SpawnsAt));
        RegisterEvent<AdEvents.OnOfferWallAvailable>(OnOfferWallAvailable);
        ScheduleTrain(Context.GetModel<IOfferWallModel>().Reminder?.SpawnsAt);
    }

    void OnOfferWallAvailable(AdEvents.OnOfferWallAvailable e)
    {
        if (e.Available) ScheduleTrain(Context.GetModel<IOfferWallModel>().Reminder?.SpawnsAt);
    }

    /// <summary>Asks for the train at the time of the reminder.</summary>
    void ScheduleTrain(DateTime? spawnsAt)
    {
        if (spawnsAt is not { } due || due == _reminded) return;
        Unschedule(RequestSpawn);
        ScheduleOnce(RequestSpawn, Math.Max(0, (due - Context.ServerTime).TotalSeconds));
    }
}

sealed class OfferWallInteractionHandler : PromoInteractionHandler
{
    protected override void CreateMarker(Action onClick) =>
        Context.Markers.Create<OfferWallMarker>(Convoy.MarkerParent!)?.Init(Context.OfferWall.GetMultiplierText(), onClick);

    protected override void OpenOffer() => Context.OpenOfferWallOfTrain();
}

static class OfferWallTrainExtensions
{
    /// <summary>Returns how many times more the offers pay now; null while they pay as usual.</summary>
    public static string? GetMultiplierText(this IOfferWallManager wall) =>
        wall.Promotion?.Multiplier.ToString("#.#", CultureInfo.InvariantCulture);

    public static void ReportOfferWallTrain(this PresentationContext context) => context.EventAggregator.TriggerAsync(
        new OfferWallPresentationEvents.OnOfferWallReminderSpawned(context.OfferWall.Promotion?.AvailableTo ?? DateTime.MaxValue));

    /// <summary>Opens the offers of which a train has reminded the player.</summary>
    public static void OpenOfferWallOfTrain(this PresentationContext context)
    {
        context.ProcessCommand(new PresentOfferWallReminderInput());
        context.OpenOfferWall();
    }
}

namespace Hollowmere.Models.OfferWall;

public sealed record OfferWallSessionData
{
    public OfferWallReminderData? Reminder { get; init; }
    public OfferWallPromotionData? Promotion { get; init; }
    public string? DefaultPlacement { get; init; }
}

/// <param name="SpawnsAt">When a train reminds the player of the offers; null for never.</param>
public sealed record OfferWallReminderData(DateTime? SpawnsAt);

/// <summary>A time in which offers pay more.</summary>
public sealed record OfferWallPromotionData(DateTime AvailableFrom, DateTime AvailableTo, decimal Multiplier, string? Placement)
{
    public bool IsActive(DateTime serverTime) => AvailableFrom <= serverTime && serverTime < AvailableTo;

    /// <summary>Returns a text that identifies the promotion, regardless of the game's language.</summary>
    public string GetRepresentationString() => string.Create(CultureInfo.InvariantCulture, $"{AvailableFrom};{AvailableTo};{Multiplier}");
}

public interface IOfferWallModel : IReadOnlyModel
{
    OfferWallReminderData? Reminder { get; }
    OfferWallPromotionData? Promotion { get; }
    string? DefaultPlacement { get; }
}

public static class OfferWallUtils
{
    /// <summary>Whether the newer window and card are shown instead of the older ones.</summary>
    public static bool UsesImprovements(IGameModelContext context) =>
        context.Definitions.GetSetting("offer_wall", GameSettingKey.ImprovementsEnabled).Get(0) > 0;
}

public static class OfferWallEvents
{
    public readonly record struct OnOfferWallReminderReceived(DateTime SpawnsAt) : IEvent;
}

/// <summary>
/// The reminder of the partners' offers and their promotion, as the server sent them. The rewards of the offers are in the shop model.
/// </summary>
[Model("offer_wall")]
public sealed class OfferWallModel : ModelBase<OfferWallSessionData>, IOfferWallModel
{
    OfferWallSessionData _data = new();

    public OfferWallReminderData? Reminder => _data.Reminder;
    public OfferWallPromotionData? Promotion => _data.Promotion;
    public string? DefaultPlacement => _data.DefaultPlacement;

    protected override void Init(OfferWallSessionData? initialData) => _data = initialData ?? new();

    public override OfferWallSessionData Export() => _data;

    public void AddReminder(DateTime spawnsAt)
    {
        _data = _data with { Reminder = new(spawnsAt) };
        TriggerEventAsync(new OfferWallEvents.OnOfferWallReminderReceived(spawnsAt));
    }
}

public readonly record struct PresentOfferWallReminderInput : ICommandInputData;

[Command("OfferWall:Reminder:Present")]
public sealed class PresentOfferWallReminder : EmptyCommand<GameModelContext, PresentOfferWallReminderInput>;

public sealed class OfferWallReminderReceivedData : ICommandData
{
    public DateTime SpawnsAt { get; set; }
}

[BackendCommand("OfferWall:Reminder:Spawn")]
public sealed class OfferWallReminderReceived : BackendCommandBase<GameModelContext, OfferWallReminderReceivedData>
{
    protected override void Execute(OfferWallReminderReceivedData data) => Context.Get<OfferWallModel>().AddReminder(data.SpawnsAt);
}

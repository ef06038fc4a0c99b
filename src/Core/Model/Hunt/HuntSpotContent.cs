namespace Hollowmere.Models.Hunt;

public abstract class HuntSpotContent : SpotContent;

[SpotContent(SpotCategory.Contract), SpotContent(SpotCategory.HardContract)]
public sealed class ContractSpotContent : HuntSpotContent
{
    public int ContractListId { get; set; }
    public int ContractSlot { get; set; }

    [JsonIgnore]
    public ContractId Id => new(ContractListId, ContractSlot);
}

[SpotContent(SpotCategory.Market)]
public sealed class MarketSpotContent : HuntSpotContent
{
    public string MarketId { get; set; } = "";
}

[SpotContent(SpotCategory.Reward)]
public sealed class RewardSpotContent : HuntSpotContent
{
    public Reward Reward { get; set; }
}

public static class MapExtensions
{
    /// <summary>
    /// Whether a hunt can move to the target spot. Connections lead one way only, and a hunt that is not on the map yet enters at the
    /// start.
    /// </summary>
    public static bool CanMoveTo(this MapData map, int currentSpotId, int targetSpotId) => map[currentSpotId] is { } current
        ? current.HasOutboundConnection(targetSpotId)
        : currentSpotId == TreasureHuntData.AtHome && map[targetSpotId]?.Definition.Category == SpotCategory.Start;
}

namespace Hollowmere.Models.Hunt;

/// <summary>Pays what a spot on a treasure hunt's map holds, when the spot is resolved. Each kind of spot has its own handler.</summary>
public abstract class HuntSpotHandler(GameModelContext context, TreasureHuntModel huntModel)
{
    protected GameModelContext Context { get; } = context;
    protected TreasureHuntModel HuntModel { get; } = huntModel;

    /// <summary>Whether the spot may be resolved now.</summary>
    public virtual ValidationResult Validate(SpotData spot) => ValidationResult.Pass;

    public abstract void Resolve(SpotData spot);
}

/// <summary>Pays for the commodities that were delivered at a city.</summary>
public sealed class CitySpotHandler(GameModelContext context, TreasureHuntModel huntModel) : HuntSpotHandler(context, huntModel)
{
    public override void Resolve(SpotData spot)
    {
        foreach (int id in HuntModel.GetByMapId(spot.Map.Definition.Id)?.ConsumedCommodities ?? [])
            if (Context.Definitions.Find<CommodityDefinition>(id) is { } commodity && commodity.MapSpotId == spot.Id)
                Context.AddReward(commodity.Reward, RewardOptions.None);
    }
}

/// <summary>Pays the reward that a spot itself holds.</summary>
public sealed class RewardSpotHandler(GameModelContext context, TreasureHuntModel huntModel) : HuntSpotHandler(context, huntModel)
{
    public override void Resolve(SpotData spot)
    {
        if (spot.Content is RewardSpotContent content) Context.AddReward(content.Reward, RewardOptions.None);
    }
}

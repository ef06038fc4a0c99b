namespace Hollowmere.Models.Shop;

public sealed class ShopOfferWallData
{
    /// <summary>The unclaimed rewards, in the order in which they arrived.</summary>
    public List<OfferWallData> Unclaimed { get; set; } = [];
}

/// <summary>What the player has earned on the offer wall.</summary>
public sealed record OfferWallData(string Id, Reward Reward)
{
    public bool Equals(OfferWallData? other) => other?.Id == Id;
    public override int GetHashCode() => Id.GetHashCode();
}

public readonly record struct ClaimOfferWallRewardInput(string Id) : ICommandInputData;

[Command("OfferWall:Claim")]
public sealed class ClaimOfferWallRewardCommand : CommandBase<GameModelContext, ClaimOfferWallRewardInput>
{
    protected override ICommandOutputData? Execute(ClaimOfferWallRewardInput input)
    {
        if (Context.Get<ShopModel>().ClaimOfferWall(input.Id) is not { } earned) return null;
        Context.AddReward(earned.Reward, RewardOptions.None);
        return CommandOutput.Server;
    }
}

[MappedData]
public sealed class OfferWallClaimData : ICommandData
{
    public string Id { get; set; } = "";
    public Reward Reward { get; set; }
}

[BackendCommand("OfferWall:Claim")]
public sealed class OfferWallClaimCommand : BackendCommandBase<GameModelContext, OfferWallClaimData>
{
    protected override void Execute(OfferWallClaimData data) =>
        Context.Get<ShopModel>().UpdateOfferWall(new OfferWallData(data.Id, data.Reward));
}

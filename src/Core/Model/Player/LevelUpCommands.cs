namespace Hollowmere.Models.Player;

public readonly record struct PlayerLevelUpInput : ICommandInputData;

/// <summary>
/// Exchanges experience for the next level. Articles and unlocks in the level's reward are granted at once; the server sends the rest.
/// </summary>
[Command("Player:LevelUp")]
public sealed class PlayerLevelUpCommand : CommandBase<GameModelContext, PlayerLevelUpInput>
{
    protected override ICommandOutputData? Execute(PlayerLevelUpInput input)
    {
        var player = Context.Get<PlayerModel>();
        var warehouse = Context.Get<WarehouseModel>();
        var price = new Article(Articles.Xp, player.GetPlayer().CurrentLevelDefinition!.Xp);
        if (player.GetNextLevel() is not { } next || !warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        player.LevelUp(next);
        foreach (var item in next.Reward) Grant(item);
        Context.EventAggregator.TriggerAsync(new PlayerEvents.OnPlayerLeveledUp(next.Level));
        return CommandOutput.Server;
    }

    void Grant(Item item)
    {
        if (item.Id == ItemCategory.Article) Context.Get<WarehouseModel>().Add(item);
        if (item.Id == ItemCategory.UnlockedContent)
            Context.Get<UnlockedContentModel>().Add(item.Value, Context.ServerTime.AddSeconds(item.Amount), null, true);
    }
}

public readonly record struct ClaimCompanyRankInput : ICommandInputData;

[Command("PlayerCompany:Rank:Claim")]
public sealed class ClaimCompanyRankCommand : CommandBase<GameModelContext, ClaimCompanyRankInput>
{
    protected override ICommandOutputData? Execute(ClaimCompanyRankInput input)
    {
        var player = Context.Get<PlayerModel>();
        if (player.GetCompanyRankStatus() != CompanyRankClaimStatus.CanClaim) return null;

        int rank = player.GetPlayer().Company.Rank;
        var reward = Context.Definitions.Get<CompanyRankDefinition>(rank).Reward;
        Context.AddReward(reward, RewardOptions.None);
        player.ClaimCompanyRank(rank + 1, reward);
        return CommandOutput.Server;
    }
}

namespace Hollowmere.Models.Player;

public sealed partial class PlayerModel
{
    public void CheckAndTriggerPlayerLevelUp()
    {
        var warehouse = Context.Get<WarehouseModel>();
        int xp = warehouse.GetAmount(Articles.Xp);
        if (Level >= MaxLevel)
        {
            int excess = xp - MaxXpInLastLevel;
            if (excess > 0) warehouse.Remove(new Article(Articles.Xp, excess));
        }
        else if (xp >= _player.CurrentLevelDefinition!.Xp) TriggerEventAsync(new PlayerEvents.OnPlayerNeedsLevelUp());
    }

    /// <summary>Null at the highest level.</summary>
    public PlayerLevelDefinition? GetNextLevel() => Level < MaxLevel ? Context.Definitions.Find<PlayerLevelDefinition>(Level + 1) : null;

    public void LevelUp(PlayerLevelDefinition next)
    {
        (_player.Level, _player.CurrentLevelDefinition) = (next.Level, next);
        UpdatePlayerRegionCached();
    }

    public int GetMaxCompanyRank() => _maxCompanyRank;

    public CompanyRankClaimStatus GetCompanyRankStatus()
    {
        if (GetNextRank() is not { } next) return CompanyRankClaimStatus.MaxRank;
        return _player.Company.Value < next.ValueRequirement ? CompanyRankClaimStatus.NotEnoughValue : CompanyRankClaimStatus.CanClaim;
    }

    /// <summary>Sets the new rank. The reward is that of the previous rank.</summary>
    public void ClaimCompanyRank(int rank, Reward reward)
    {
        _player.Company.Rank = rank;
        TriggerEventAsync(new PlayerEvents.OnCompanyRankClaimed(rank, reward));
    }

    public void SetCompanyValue(int value)
    {
        _player.Company.Value = value;
        TriggerEventAsync(new PlayerEvents.OnCompanyValueChanged(value));
    }

    public void SetCompanyStats(CompanyStatSessionData stat)
    {
        _player.Company.Stats[stat.Type] = stat.Progress;
        TriggerEventAsync(new PlayerEvents.OnCompanyStatsChanged());
    }

    CompanyRankDefinition? GetNextRank() => Context.Definitions.Find<CompanyRankDefinition>(_player.Company.Rank + 1);
}

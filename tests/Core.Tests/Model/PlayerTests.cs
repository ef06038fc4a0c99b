namespace Hollowmere.CoreTests.Model;

public sealed class PlayerTests
{
    [Fact]
    public void Experience_for_several_levels_raises_them_one_by_one()
    {
        var game = GameAt(level: 1);
        int needed = LevelRow(1).Xp + LevelRow(2).Xp;

        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Xp, needed));

        Assert.Contains(game.Dispatch(), evt => evt is PlayerEvents.OnPlayerNeedsLevelUp);
        game.Do(new PlayerLevelUpInput());
        game.Model.Get<PlayerModel>().CheckAndTriggerPlayerLevelUp();
        Assert.Contains(game.Dispatch(), evt => evt is PlayerEvents.OnPlayerNeedsLevelUp);
        game.Do(new PlayerLevelUpInput());
        Assert.False(game.Run(new PlayerLevelUpInput()));
        Assert.Equal(3, game.Model.Get<PlayerModel>().Level);
        Assert.Equal(0, game.Model.Get<WarehouseModel>().GetAmount(Articles.Xp));
    }

    [Fact]
    public void A_level_up_pays_the_articles_of_the_new_level_and_opens_its_region()
    {
        var game = GameAt(level: 9);
        var gold = LevelRow(10).Reward.Where(item => item is { Id: ItemCategory.Article, Value: Articles.Gold }).Sum(item => item.Amount);
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Xp, LevelRow(9).Xp));

        game.Do(new PlayerLevelUpInput());

        Assert.True(gold > 0);
        Assert.Equal(gold, game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold));
        Assert.Equal(2, game.Model.Get<PlayerModel>().Region!.Id);
    }

    [Fact]
    public void At_the_highest_level_experience_is_not_hoarded()
    {
        var game = GameAt(level: 60);
        game.Model.Get<WarehouseModel>().Add(new Article(Articles.Xp, 1_000_000));

        Assert.False(game.Run(new PlayerLevelUpInput()));
        Assert.Equal(game.Model.Get<PlayerModel>().MaxXpInLastLevel, game.Model.Get<WarehouseModel>().GetAmount(Articles.Xp));
    }

    [Fact]
    public void A_company_rank_is_claimed_once_its_value_is_reached_and_pays_the_rank_that_is_left()
    {
        var game = new TestGame(("player", new PlayerSessionData { PlayerLevel = 5, Company = new CompanySessionData { Rank = 2 } }));
        var player = game.Model.Get<PlayerModel>();
        var (second, third) = (game.Model.Definitions.Get<CompanyRankDefinition>(2), game.Model.Definitions.Get<CompanyRankDefinition>(3));
        Assert.False(game.Run(new ClaimCompanyRankInput()));

        game.Receive("PlayerCompany:ChangeValue", new { Value = third.ValueRequirement });

        Assert.Equal(CompanyRankClaimStatus.CanClaim, player.GetCompanyRankStatus());
        game.Do(new ClaimCompanyRankInput());
        Assert.Contains(game.Dispatch(), evt => evt is PlayerEvents.OnCompanyRankClaimed { Rank: 3 });
        Assert.Equal(second.Reward, game.Environment.Rewards.Single().Reward);
    }

    [Fact]
    public void The_server_names_the_player_and_counts_the_company()
    {
        var game = GameAt(level: 5);
        game.Receive("Player:UpdateName", new { PlayerName = "Wren" });
        game.Receive("PlayerCompany:Stats:Change", new { Stats = new { Type = "job_collect", Progress = 4 } });
        game.Receive("PlayerCompany:Stats:Change", new { Stats = new { Type = "job_collect", Progress = 3 } });

        Assert.Equal("Wren", game.Model.Get<PlayerModel>().PlayerName);
        Assert.Equal(3, game.Model.Get<PlayerModel>().GetPlayer().Company.Stats["job_collect"]);
    }

    static TestGame GameAt(int level) =>
        new(("player", new PlayerSessionData { PlayerLevel = level }), ("warehouse", new WarehouseSessionData { Level = 1 }));

    static PlayerLevelDefinition LevelRow(int level) => GameAt(1).Model.Definitions.Get<PlayerLevelDefinition>(level);
}

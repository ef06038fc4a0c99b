using Hollowmere.Models.Milestones;
using Hollowmere.Models.UnlockedContents;

namespace Hollowmere.CoreTests.Model;

public sealed class MilestoneTests
{
    const int Free = 701;
    const int Premium = 702;

    readonly TestGame _game = new(
        ("player", new PlayerSessionData { PlayerLevel = 30 }), ("warehouse", new WarehouseSessionData { Level = 1 }));

    MilestoneModel Milestones => _game.Model.Get<MilestoneModel>();
    int Gold => _game.Model.Get<WarehouseModel>().GetAmount(Articles.Gold);

    [Fact]
    public void Rewards_are_claimed_one_by_one_as_their_marks_are_reached()
    {
        _game.Refuse(new CollectMilestoneCommandInput(Free));
        SetProgress(Free, 200);
        Assert.Equal(2, Milestones.CountUnclaimed(Free));

        // The player's region pays gold fourfold.
        _game.Do(new CollectMilestoneCommandInput(Free));
        Assert.Equal(40, Gold);
        Assert.Contains(_game.Dispatch(), evt => evt is MilestoneEvents.OnMilestoneCollected { RewardDef.Level: 1, DoubleReward: false });
        _game.Do(new CollectMilestoneViaVideoCommandInput(Free));
        Assert.Equal(40 + 2 * 80, Gold);
        _game.Refuse(new CollectMilestoneDoubleCommandInput(Free));
        _game.Refuse(new CollectMilestoneCommandInput(0));
    }

    [Fact]
    public void A_premium_track_waits_for_its_purchase_and_for_the_free_one()
    {
        var premium = Milestones.ById(Premium)!;
        Assert.True(Milestones.IsLocked(Premium, out _));
        _game.Model.Get<UnlockedContentModel>().Add(701, TestGame.Start.AddHours(-2), TestGame.Start, triggerEvents: false);
        Assert.False(Milestones.IsLocked(Premium, out _));
        Assert.True(Milestones.IsLocked(0, out _));

        Assert.False(Milestones.IsCollectAllowed(premium, out int required));
        Assert.Equal(100, required);
        SetProgress(Free, 199);
        Assert.True(Milestones.IsCollectAllowed(premium, out _));
        Assert.Equal(1, Milestones.CountUnclaimed(Premium));
    }

    [Theory]
    [InlineData(299, 0, 350)]
    [InlineData(349, 0, 350)]
    [InlineData(400, 2, 350)]
    public void Beyond_the_end_there_is_a_chest_for_every_step(int progress, int chests, int nextAt)
    {
        SetProgress(Free, progress);
        Assert.Equal((chests, nextAt), (Milestones.ById(Free)!.GetUnclaimedChestCount(), Milestones.ById(Free)!.NextChestAt()));
        for (int i = 0; i < chests; i++) _game.Do(new CollectEndlessChestParameters(Free));
        _game.Refuse(new CollectEndlessChestParameters(Free), MilestoneErrors.NoChestsToClaim);
        Assert.Equal(chests * 7, _game.Model.Get<WarehouseModel>().GetAmount(Articles.Gems));
    }

    [Theory]
    [InlineData(0, 0, 100, 100)]
    [InlineData(100, 0, 100, 200)]
    [InlineData(150, 100, 200, 200)]
    [InlineData(250, 200, 0, 0)]
    public void Marks_lie_around_the_progress(int progress, int previous, int current, int next)
    {
        SetProgress(Free, progress);
        var milestone = Milestones.ById(Free)!;
        Assert.Equal(
            (previous, current, next),
            (milestone.GetPreviousRewardMark(), milestone.GetCurrentRewardMark(), milestone.GetNextRewardMark()));
    }

    void SetProgress(int milestone, int progress) =>
        _game.Receive("Milestone:Change", new { MilestoneId = milestone, MilestoneProgress = progress });
}

using Hollowmere.Models;
using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Ui;

namespace Hollowmere.GameTests;

/// <summary>The region pass and the tasks of the day pay what they show.</summary>
[Collection("game")]
public sealed class ProgressScreenTests : IDisposable
{
    const int AlderVale = 1, Junction = 101, GarricksShed = 102, MillRow = 105, Forest = 132;

    readonly RunningGame _game = new();

    int Gold => _game.Context.GetModel<IWarehouseModel>().GetAmount(Articles.Gold);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_marks_of_a_pass_are_claimed_in_their_order()
    {
        _game.Start();
        _game.Prepare(
            ("player", json => json["PlayerLevel"] = 9), RunningGame.Owning(new Article(Articles.Gold, 0)),
            RunningGame.Finished(Junction, 3), RunningGame.Finished(GarricksShed, 3), RunningGame.Finished(MillRow, 3));
        _game.Context.Popups.CloseAll(instant: true);
        _game.Context.Popups.Open(new QuestMapParameters(AlderVale));
        _game.Play("see A reward is waiting", "tap \"Rewards\"", "see Reached", "tap RegionPassRewardView/ClaimButton", "gone \"Reached\"");
        Assert.Equal(200, Gold);
        _game.Play("tap RegionPassRewardView/ClaimButton", "see Next reward - 30%");
    }

    [Fact]
    public void A_task_that_is_done_is_collected_from_the_list()
    {
        _game.Start();
        _game.Prepare(("player", json => json["PlayerLevel"] = 6), RunningGame.Owning(new Article(Articles.Gold, 0)));
        for (int train = 1; train <= 3; train++) _game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, Forest));
        _game.Until(() => _game.Context.GameNotifications[Notification.FinishedTasks] == 1);
        _game.Context.Popups.CloseAll(instant: true);
        _game.Play("tap \"Tasks\"", "tap TaskListTaskView/CollectButton");
        Assert.Equal(50, Gold);
    }
}

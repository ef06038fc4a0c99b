using Hollowmere.Models;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Player;
using Hollowmere.Models.Trains;
using Hollowmere.Ui;

namespace Hollowmere.GameTests;

[Collection("game")]
public sealed class RewardTests
{
    [Fact]
    public void A_reward_lands_in_the_hud_before_the_level_comes_that_it_has_earned()
    {
        using var game = new RunningGame();
        game.Start();
        game.Prepare(RunningGame.Owning(new Article(101, 10)));
        var context = game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First();
        context.ProcessCommand(new DispatchTrainToJobInput(job.UniqueId, 1, job.JobLocationId, job.RequiredArticle));
        game.Advance(TimeSpan.FromMinutes(1));
        context.Popups.Open(new TrainDispatchParameters(job));
        game.Play("tap Done/Button", "until RewardReceivedPopup", "wait 2", "key Escape", "until FlyingImage");

        game.Until(() => context.Popups.IsVisible<LevelUpPopup>());
        Assert.False(RunningGame.Find<AnimatedItemView>() is { Object.ActiveInTree: true });
        game.Play("key Escape", "gone LevelUpPopup");
        Assert.Equal(2, context.GetModel<IPlayerModel>().Level);
    }
}

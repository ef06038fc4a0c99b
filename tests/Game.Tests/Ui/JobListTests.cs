using Definitions;

namespace Hollowmere.GameTests;

public sealed class JobListTests
{
    [Fact]
    public void Jobs_of_one_kind_stand_in_the_order_of_the_times_on_their_cards()
    {
        using var game = new RunningGame(player: "young");
        game.Start();
        game.Context.Popups.Open(new JobListParameters());
        game.Until(() => game.Context.Popups.Peek() is { State: PopupState.Open });

        var kinds = RunningGame.FindAll<JobCard>().Where(static card => card.Object.ActiveInTree && card.Job != null)
            .OrderByDescending(static card => MathF.Round(card.Transform.Position.Y)).ThenBy(static card => card.Transform.Position.X)
            .Select(static card => card.Job!).ToLookup(static job => job.JobType.PriorityInJobList);
        Assert.Contains(kinds, static kind => kind.Count() > 2);
        Assert.All(kinds, kind =>
        {
            var times = kind.Select(job => job.GetTimeToFinish(game.Context)).ToList();
            Assert.Equal(times.Order(), times);
        });
    }

    [Fact]
    public void A_job_that_pays_only_a_new_line_shows_no_reward_beside_it()
    {
        const int eveningLocal = 137;
        using var game = new RunningGame();
        game.Start();
        var job = game.Context.GetModel<IJobModel>().GetActiveJobs().First(static job => !job.JobType.HasLine);
        game.Context.Popups.Open(new TrainDispatchParameters(job));
        game.Play("see Your reward");
        game.Context.Popups.CloseAll(instant: true);

        var changed = job.Export();
        changed.Reward = new(new Item(ItemCategory.UnlockedContent, eveningLocal, 1, 0));
        game.Models.Get<JobModel>().UpdateJob(changed);
        game.Context.Popups.Open(new TrainDispatchParameters(job));
        game.Play("until TrainDispatchPopup", "wait 1", "gone \"Your reward\"");
    }
}

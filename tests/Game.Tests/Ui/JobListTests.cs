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
}

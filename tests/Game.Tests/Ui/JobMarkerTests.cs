/*
 * Checks how a job's card, and a click on its place, react while the job changes underneath. The
 * first test walks one job through its states by writing its times and progress directly, raising
 * OnJobUpdated and waiting for the card's state machine to follow. The second opens a removed job
 * and then its successor through the LocationPresenter.
 */
namespace Hollowmere.GameTests;

public sealed class JobMarkerTests
{
    [Fact]
    public void A_card_follows_its_job_from_locked_to_paid()
    {
        using var game = new RunningGame();
        game.Start();
        var context = game.Context;
        var job = context.GetModel<IJobModel>().GetActiveJobs().First();
        int needed = job.RequiredArticle.Amount, clicks = 0;
        job.UnlocksAt = context.ServerTime.AddMinutes(10);
        var card = EngineObject.Clone(Assets.Load<JobMarkerJobView>(nameof(JobMarkerJobView)), RunningGame.Find<PopupsParent>()!.Transform);
        card.Init(job, () => clicks++);
        var states = card.GetInChildren<StateMachineComponent>()!;

        Assert.Equal("TimeLocked", states.GetState());
        // A locked card must swallow the tap, so the counter stays at zero.
        game.Play("tap JobMarkerJobView/Body");
        Assert.Equal(0, clicks);

        job.UnlocksAt = context.ServerTime.AddSeconds(1);
        // The event goes out while the job is still locked for a second, so the card has to change
        // by itself when the time comes.
        Becomes("New");
        game.Play("tap JobMarkerJobView/Body", "gone JobMarkerJobView/Tick");
        Assert.Equal(1, clicks);

        context.PlayerPrefs.SetJobOpened(job);
        Becomes("Standard");
        game.Models.Get<WarehouseModel>().Add(job.RequiredArticle);
        // The test raises no event here: the tick has to follow the stock.
        game.Play("until JobMarkerJobView/Tick 5");
        Assert.Equal(JobUrgency.Ready, card.Urgency);

        (job.Progress, job.CollectableFrom) = (needed, context.ServerTime.AddMinutes(10));
        // Progress is complete, but the collection time is ten minutes off, which gives Waiting
        // instead of Collectable.
        Becomes("Waiting");
        game.Play("gone JobMarkerJobView/Tick");
        job.CollectableFrom = context.ServerTime.AddSeconds(1);
        Becomes("Collectable");

        void Becomes(string state)
        {
            context.EventAggregator.Trigger(new JobEvents.OnJobUpdated(job));
            game.Until(() => states.GetState() == state);
        }
    }

    [Fact]
    public void A_click_on_a_job_that_was_just_replaced_leaves_the_bonus_time_of_its_successor_alone()
    {
        const int express = 3;
        using var game = new RunningGame();
        game.Start();
        var jobs = game.Models.Get<JobModel>();
        var job = jobs.GetActiveJobs().First(job => job.GetLine(game.Context.GameModel) != null).Export();
        jobs.RemoveJob(job.Id);
        var gone = Add("gone");
        jobs.RemoveJob(gone);
        var next = Add("next");

        var places = game.Context.GetManager<LocationPresenter>()!;
        places.Open(gone, null);
        game.Play($"see {"confirm.over".Translate()}");
        // Opening the removed job must not have used up the successor's bonus; opening the
        // successor itself does so below.
        Assert.True(next.CanBeActivated());
        places.Open(next, null);
        game.Play("until TrainDispatchPopup");
        Assert.False(next.CanBeActivated());

        // Rewrites the one exported job on both calls, but builds a new bonus each time so that
        // the two jobs don't share one.
        JobData Add(string id)
        {
            (job.Id, job.JobType, job.Bonus) = (id, express, new() { Reward = new(new Article(Articles.Gold, 50)) });
            return jobs.AddJob(job)!;
        }
    }
}

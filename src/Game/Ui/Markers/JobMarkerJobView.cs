using Hollowmere.Models;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

public sealed class JobMarkerJobView : JobMarkerView<JobData>
{
    /// <summary>While a train brings something.</summary>
    [Wire] UiRect _enRouteIndicator = null!;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        RefreshOn<TrainEvents.OnTrainDispatched>();
        RefreshOn<ActiveTrainManager.OnTrainTripFinishedEvent>();
        RefreshOn<JobEvents.OnJobActivated>();
        RefreshOn<JobEvents.OnJobUpdated>(e => e.Job == Job);
        RefreshOn<JobEvents.OnJobProgressChanged>(e => e.Job == Job);
        RefreshOn<JobEvents.OnJobCollectionTimeChanged>(e => e.Job == Job);
    }

    protected override void Refresh()
    {
        base.Refresh();
        if (Job == null) return;
        ShowArticle(Job.ArticleId, Job.JobType.BackgroundColor);
        _enRouteIndicator.Object.Active = Context.GetModel<ITrainModel>().IsEnRoute(Job.LocationId);
    }

    protected override JobMarkerState GetState()
    {
        if (Job!.RequiredArticle.IsLocked(Context.GameModel, out _)) return JobMarkerState.LevelLocked;
        if (Job.CanBeActivated()) return JobMarkerState.Inactive;
        if (Context.PlayerPrefs.IsJobNew(Job)) return JobMarkerState.New;
        if (Job.IsCollectable(Context.ServerTime)) return JobMarkerState.Collectable;
        return Job.IsFinished() ? JobMarkerState.Waiting : JobMarkerState.Standard;
    }

    protected override int GetLevelFrom() => Job!.Article.LevelFrom;
    protected override DateTime GetNextChange(JobMarkerState state) => state == JobMarkerState.Waiting ? Job!.CollectableFrom : DateTime.MinValue;

    protected override (int, int) GetProgress()
    {
        int all = Job!.RequiredArticle.Amount;
        return (Job.JobType.IsDepletable ? all - Job.Progress : Job.Progress, all);
    }
}

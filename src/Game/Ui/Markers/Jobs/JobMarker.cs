using Hollowmere.Models;
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Guilds;
using Hollowmere.Models.Jobs;
using Hollowmere.Presentation;

namespace Hollowmere.Ui;

/// <summary>Over a place where people need something: a card for each job and order there.</summary>
public sealed class JobMarker : Marker
{
    [Wire] JobMarkerJobView _jobItemPrefab = null!;
    [Wire] JobContractMarkerView _jobContractItemPrefab = null!;
    [Wire] UiRect _parent = null!;
    [Wire] Grid _cards = null!;

    /// <summary>More of them stand in two columns: a higher tower would not fit below the HUD.</summary>
    [Wire] int _highest = 2;

    /// <param name="job">Any of the place.</param>
    public void Init(IJob job)
    {
        Context.Pool.ReturnChildren(_jobItemPrefab, _parent);
        Context.Pool.ReturnChildren(_jobContractItemPrefab, _parent);
        using var jobsLoan = ListPool<JobData>.Get(out var jobs);
        using var contractsLoan = ListPool<JobContractData>.Get(out var contracts);
        GetJobs(job, jobs);
        Context.GetModel<IContractModel>()
            .GetJobContracts(contracts, one => one.LocationId == job.LocationId && one.IsVisible(Context.GameModel));
        _cards.Columns = jobs.Count + contracts.Count > _highest ? 2 : 1;
        foreach (var one in jobs) Context.Pool.Retrieve(_jobItemPrefab, _parent)!.Init(one, () => NavigateToLocation(one));
        foreach (var one in contracts) Context.Pool.Retrieve(_jobContractItemPrefab, _parent)!.Init(one, () => NavigateToLocation(one));
    }

    public void NavigateToLocation(ILocationContent locationContent) =>
        Context.ScreenNavigator.ToLocation(locationContent, LocationParameters.OpenAndZoomIn, returnTransition: UseTransition.No);

    void GetJobs(IJob at, List<JobData> jobs)
    {
        if (at.ContentCategoryId == ContentCategory.Guild)
            Context.GetModel<IGuildModel>()?.GetJobs(jobs, job => IsShown(job) && IsOwn(job));
        else Context.GetModel<IJobModel>().GetJobs(jobs, IsShown);

        bool IsShown(JobData job) => job.LocationId == at.LocationId && job.IsVisible(Context.GameModel);
        bool IsOwn(JobData job) =>
            job.ContentCategoryId != ContentCategory.Guild || Context.GetModel<IJobModel>().GetJobById(job.UniqueId) != null;
    }
}

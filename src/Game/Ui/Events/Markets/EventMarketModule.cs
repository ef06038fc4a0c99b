namespace Hollowmere.Ui;

/// <summary>Shows the engines that can be earned with the event's jobs, in front of everything that is sold.</summary>
public sealed class EventMarketModule : MarketModule
{
    [Wire] TrainJobShortcut _shortcutPrefab = null!;
    [Wire] UiRect _shortcutsParent = null!;

    readonly List<JobData> _jobs = [];

    protected override void OnInitOffers()
    {
        Context.Pool.ReturnChildren(_shortcutPrefab, _shortcutsParent);
        _jobs.Clear();
        if (Context.GetModel<IEventModel>().GetByMarketId(Parameters.MarketId) is not { } data) return;
        Context.GetModel<IJobModel>().GetJobs(_jobs, job =>
            job.RegionId == data.Definition.RegionId && TrainJobShortcut.TryGetEngine(Context, job, out _, out _));
        foreach (var job in _jobs)
        {
            var card = Context.Pool.Retrieve(_shortcutPrefab, _shortcutsParent)!;
            card.Init(job, Parameters.OnTurntableClosed);
            card.Transform.SiblingIndex = 0;
        }
    }
}

namespace Hollowmere.Presentation;

/// <summary>
/// Switches to the next phase and the next season when their time has come, and registers their tracks and contracts for badges and
/// updates.
/// </summary>
public sealed class SeasonPresenter : ManagerBase
{
    const string LogTag = "Season::Presenter";

    ISeasonModel Seasons => Context.GetModel<ISeasonModel>();

    public override void Init()
    {
        string? run = Seasons.Current?.UniqueId;
        Context.Storage.Save(StorageKeys.HasSeenSeasonPass, Context.Storage.Load<List<string>>(StorageKeys.HasSeenSeasonPass, [])
            .FindAll(entry => run != null && entry.StartsWith(run, StringComparison.Ordinal)));
        UpdateOn<SeasonEvents.OnSeasonChanged>(InitSeason);
        ScheduleOnNextTick(InitSeason);
        Schedule(FollowTime, 1, 1);
    }

    void InitSeason()
    {
        Log.Debug("Initializing season.", LogTag);
        if (Seasons.Current is not { } season)
        {
            Log.Debug(
                Seasons.Next == null ? "Can't initialize season. No season is currently set."
                : "No season is currently set, scheduling next season switch.", LogTag);
            return;
        }
        for (var phase = Seasons.GetPhase(season.Id, season.Definition.Phases[0].Phase); phase != null; phase = phase.Next)
            Context.Milestones.RegisterMilestonePass(phase.RewardPasses);
        Context.ContractLists.Add(season.Definition.ContractListId, TrackingOptions.Refresh);
    }

    /// <summary>Compares with the server's clock each second instead of scheduling the change, since that clock may jump.</summary>
    void FollowTime()
    {
        if (Seasons.Next?.Activity.IsValid(Context.ServerTime) == true)
        {
            Log.Debug("Executing command to switch to next season.", LogTag);
            Context.ProcessCommand(new SwitchToNextSeasonInput());
        }
        else if (Seasons.DuePhase != Seasons.CurrentPhase) Context.ProcessCommand(new SwitchToNextPhaseInput());
    }
}

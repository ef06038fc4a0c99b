namespace Hollowmere.Presentation;

/// <summary>Moves on to the next phase and the next season when their time has come, and has their tracks and contracts watched.</summary>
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
        if (Seasons.Current is not { } season) return;
        Log.Debug("Initializing season.", LogTag);
        foreach (var row in season.Definition.Phases)
            if (Seasons.GetPhase(season.Id, row.Phase) is { } phase) Context.Milestones.RegisterMilestonePass(phase.RewardPasses);
        Context.ContractLists.Add(season.Definition.ContractListId, TrackingOptions.Refresh);
    }

    /// <summary>By the server's clock, which may leap.</summary>
    void FollowTime()
    {
        if (Seasons.Next?.Activity.IsValid(Context.ServerTime) == true) Context.ProcessCommand(new SwitchToNextSeasonInput());
        else if (Seasons.DuePhase != Seasons.CurrentPhase) Context.ProcessCommand(new SwitchToNextPhaseInput());
    }
}

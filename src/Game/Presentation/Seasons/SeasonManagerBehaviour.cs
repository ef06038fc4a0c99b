namespace Hollowmere.Presentation;

/// <summary>A player who has a guild and the level for it takes part in the season; what an expired one leaves is cleared away.</summary>
public sealed class SeasonManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly HashSet<string> _cleared = [];

    ISeasonModel Seasons => Context.GetModel<ISeasonModel>();

    protected override void WhenCreated()
    {
        Schedule(Check, 1, 1);
        RegisterEvent<GuildEvents.OnGuildUpdated>(OnGuildUpdated);
    }

    /// <summary>The season's button has come with the guild, and its pass is only sold to those who take part.</summary>
    void OnGuildUpdated(GuildEvents.OnGuildUpdated e) => Schedule(Check, 0, 1);    // a single call would end those of each second

    void Check()
    {
        if (Seasons.Current is not { } season) return;
        CheckAndDeactivate(Seasons.GetSeason(season.Definition.PreviousId));
        CheckAndDeactivate(season);
        if (CanBeActivated(season)) Context.ProcessCommand(new ActivateSeasonInput(season.Id));
    }

    bool CanBeActivated(SeasonData season) => !season.IsActivated() && Context.GetModel<IGuildModel>().Current != null
        && season.Activity.IsPlayable(Context.ServerTime) && Context.HasFeature(Feature.Seasons);

    void CheckAndDeactivate(SeasonData? season)
    {
        if (season?.ActivatedAt != null && season.Activity.HasExpired(Context.ServerTime) && _cleared.Add(season.UniqueId))
            Context.ProcessCommand(new DeactivateSeasonInput(season.Id));
    }
}

namespace Hollowmere.Presentation;

/// <summary>Activates the season for players who have a guild and the required level, and deactivates expired ones.</summary>
public sealed class SeasonManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly HashSet<string> _cleared = [];

    ISeasonModel Seasons => Context.GetModel<ISeasonModel>();

    protected override void WhenCreated()
    {
        Schedule(Check, 1, 1);
        RegisterEvent<GuildEvents.OnGuildUpdated>(OnGuildUpdated);
    }

    /// <summary>Checks at once, since the season's button appears with the guild, and its pass is only sold after the activation.</summary>
    void OnGuildUpdated(GuildEvents.OnGuildUpdated e) => Schedule(Check, 0, 1);  // repeated: a single call would replace the regular checks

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

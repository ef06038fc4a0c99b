namespace Hollowmere.Presentation;

/// <summary>Takes the player to competitions, challenges and the season.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToSeason(string? initialTab = null, Action? onClose = null) =>
        Context.Popups.Open(new SeasonParameters(initialTab, onClose), ComeBack());

    /// <summary>Leads to the track whose pass or points an offer sells.</summary>
    public void ToPass(SpecialOfferData offer)
    {
        int track = offer.Metadata.UnlockedMilestoneId;
        var events = Context.GetModel<IEventModel>();
        if ((events.Get(offer.Definition.EventId) ?? events.GetByMilestoneId(track)) is { } data) NavigateToEvent(data, EventTabs.Rewards);
        else if (Context.Definitions.Find<RegionDefinition>(region => region.MilestoneId == track) is { } region)
            Context.Popups.Open(new QuestMapParameters(region.Id) { ShowsRewards = true });
        else NavigateToSeason(SeasonTabs.Milestones);
    }

    /// <summary>Opens a competition, and hides the hub: that is wider, and would be seen beside the competition's popup.</summary>
    public void ToCompetition(CompetitionData competition)
    {
        if (Context.GetModel<ITaskListModel>().Get(competition.Id) != null)
            Context.Popups.Open(new TycoonCompetitionParameters(competition), PopupOptions.HideCoveredInstantly);
        else Context.Popups.Open(new CompetitionParameters(competition), PopupOptions.HideCoveredInstantly);
    }

    public void ToChallenges(CompetitionData challenge, Action? onClose = null) =>
        Context.Popups.Open(new ChallengesParameters(challenge, onClose), ComeBack());
}

namespace Hollowmere.Ui;

/// <summary>Opens the event's help for the current page. The button is hidden if there is none.</summary>
public sealed class EventPopupGlobalInfoButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _mainButton = null!;

    public void Init(PresentationDataDefinition presentation, PopupTab tab)
    {
        string? body = tab.TabId switch
        {
            EventTabs.Info => presentation.HelpInfoLoca,
            EventTabs.Rewards => presentation.HelpEventPassLoca,
            EventTabs.Market => presentation.HelpShopLoca,
            EventTabs.CommunityRounds => presentation.HelpGlobalTeamsLoca,
            EventTabs.Contributions => presentation.HelpGlobalContributionLoca,
            _ => null,
        };
        this.SetActive(!string.IsNullOrEmpty(body) && presentation.GetInfo(tab.TabId) == 0);
        _mainButton.SetOnClickListener(() => Context.Popups.Open(
            new GenericInfoParameters(tab.ButtonTextLocaKey, body!, translate: true) { Picture = presentation.EventHubSpriteId }));
    }
}

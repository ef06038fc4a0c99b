namespace Hollowmere.Ui;

/// <summary>The parts of an event that have a help text.</summary>
public enum InfoCategory
{
    None = 0,
    Info = 1,
    EventPass = 2,
    GlobalTeams = 3,
    GlobalContribution = 4,
    Shop = 5,
    EpOffer = 6,
}

/// <summary>Opens the event's help for one of its parts. The button is hidden if there is none.</summary>
public sealed class EventPopupGlobalInfoButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire]
    public Button MainButton { get; private set; } = null!;
    [Wire]
    public InfoCategory InfoButtonType { get; set; }
    [Wire]
    public string TitleLoca { get; set; } = "";
    public string? BodyLoca { get; private set; }

    public void Init(PresentationDataDefinition presentationData)
    {
        BodyLoca = InfoButtonType switch
        {
            InfoCategory.Info => presentationData.HelpInfoLoca,
            InfoCategory.EventPass => presentationData.HelpEventPassLoca,
            InfoCategory.GlobalTeams => presentationData.HelpGlobalTeamsLoca,
            InfoCategory.GlobalContribution => presentationData.HelpGlobalContributionLoca,
            InfoCategory.Shop => presentationData.HelpShopLoca,
            InfoCategory.EpOffer => presentationData.HelpEpOfferLocaKey,
            _ => null,
        };
        this.SetActive(!string.IsNullOrEmpty(BodyLoca));
        MainButton.SetOnClickListener(() => Context.Popups.Open(
            new GenericInfoParameters(TitleLoca, BodyLoca!, translate: true) { Picture = presentationData.EventHubSpriteId }));
    }
}

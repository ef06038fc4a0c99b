namespace Hollowmere.Ui;

/// <summary>Asks players about themselves before they get a pack that is paid for with answers.</summary>
public sealed class SpecialOfferQuestionnaireModule : SpecialOfferPackModule
{
    /// <summary>The id of the article that such a pack costs, and also the id of its questions.</summary>
    public const int Demographic = 900;

    [Wire] BuyButtonBehaviour _buyButton = null!;

    protected override void OnInit()
    {
        if (Pack.Price.Article.Id == Demographic) SpecialOfferPurchase.Show(_buyButton, Offer, Pack, ask: OpenQuestionnaire);
    }

    void OpenQuestionnaire(Func<bool> isAvailable, Action buy) =>
        Context.Popups.Open(new DemographicQuestionnaireParameters(Demographic, Pack.Definition.GetScaledReward(Context), buy) { Holds = isAvailable });
}

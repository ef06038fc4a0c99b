namespace Hollowmere.Ui;

/// <summary>
/// Something that has to be true before a pack can be bought. The cards that need it have it beside their payment module.
/// </summary>
public abstract class PaymentCondition : OrvelKestraBehavior<PresentationContext>
{
    public abstract bool IsMet(SpecialOfferData offer, SpecialOfferPack pack);

    /// <summary>Returns the key of the text that tells the player what is missing; empty if there is none.</summary>
    public virtual string GetUnavailableReason(SpecialOfferPack pack) => "";
}

/// <summary>If a pack requires another pack of the same offer, the player has to buy that one first.</summary>
public sealed class StagedCondition : PaymentCondition
{
    public override bool IsMet(SpecialOfferData offer, SpecialOfferPack pack) => offer.IsUnlocked(pack);

    public override string GetUnavailableReason(SpecialOfferPack pack) =>
        Context.Definitions.Find<OfferSpecialPackDefinition>(pack.Definition.RequiredPackId) switch
        {
            null => "",
            { InAppPurchaseId: <= 0, Price: var price } when !price.IsArticle() => "GUI1479",
            _ => "GUI1486",
        };
}

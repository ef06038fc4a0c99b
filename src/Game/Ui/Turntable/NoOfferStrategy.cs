namespace Hollowmere.Ui;

/// <summary>Opens the containers that the player got elsewhere. Nothing is sold.</summary>
public sealed class NoOfferStrategy : TrainRouletteStrategy
{
    public override void Init(PresentationContext context, TrainRouletteReferences references)
    {
        base.Init(context, references);
        references.TrainRoulettePanelBase.PlayAnim("Away");
        references.LuckyRoulettePanelBase.PlayAnim("Away");
        references.DisableRoulettes();
        HidePanels();
        OpenNext();
    }

    public override void OnCollectButtonClicked() => References.CloseTurntable!();
}

namespace Hollowmere.Ui;

/// <summary>Lets the player confirm or cancel the parcel for a building.</summary>
public sealed class BuildingPlacementModule : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _confirmText = null!;

    [Wire]
    public Color BottomTextHighlightColor { get; private set; }

    [Wire, LocaKey]
    public string BottomTextLocaKey { get; private set; } = "";

    [Wire]
    public Text BottomText { get; private set; } = null!;

    [Wire]
    public Button CancelButton { get; private set; } = null!;

    [Wire]
    public Button ConfirmButton { get; private set; } = null!;

    public void Init(bool standsAlready, Action confirmAction, Action cancelAction)
    {
        _confirmText.Value = (standsAlready ? "GUI880" : "city.build_here").Translate();
        ConfirmButton.SetOnClickListener(confirmAction);
        CancelButton.SetOnClickListener(cancelAction);
        bool hasChoice = Context.City.ActiveBehaviour?.CountFreeParcels() > (standsAlready ? 0 : 1);
        BottomText.Value = (hasChoice ? BottomTextLocaKey : "city.place_only")
            .Translate(ColorUtils.ToRichTextTag(BottomTextHighlightColor), "</color>");
    }
}

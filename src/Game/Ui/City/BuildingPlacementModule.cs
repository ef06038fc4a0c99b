namespace Hollowmere.Ui;

/// <summary>Lets the player confirm or cancel the parcel for a building.</summary>
public sealed class BuildingPlacementModule : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _confirmButton = null!, _cancelButton = null!;
    [Wire] Text _confirmText = null!, _bottomText = null!;
    [Wire] string _bottomTextLocaKey = "";
    [Wire] Color _bottomTextHighlightColor;

    public void Init(bool standsAlready, Action confirmAction, Action cancelAction)
    {
        _confirmText.Value = (standsAlready ? "GUI880" : "city.build_here").Translate();
        _confirmButton.SetOnClickListener(confirmAction);
        _cancelButton.SetOnClickListener(cancelAction);
        bool hasChoice = Context.City.ActiveBehaviour?.CountFreeParcels() > (standsAlready ? 0 : 1);
        _bottomText.Value = (hasChoice ? _bottomTextLocaKey : "city.place_only")
            .Translate(ColorUtils.ToRichTextTag(_bottomTextHighlightColor), "</color>");
    }
}

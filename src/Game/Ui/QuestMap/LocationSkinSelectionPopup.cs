namespace Hollowmere.Ui;

/// <param name="Location">The place whose skins can be chosen.</param>
/// <param name="SkinPreview">Shows a skin at the place itself.</param>
/// <param name="OnSkinSelected">Called when the player has confirmed their choice.</param>
[PopupData(PopupIds.LocationSkinSelection)]
public sealed record LocationSkinSelectionParameters(
    LocationDefinition Location, LocationSkinPreviewBehaviour SkinPreview, Action? OnSkinSelected);

/// <summary>Lets the player choose, once, how a place will look. Each skin is shown at the place itself.</summary>
public sealed class LocationSkinSelectionPopup : MerrowPopup<LocationSkinSelectionParameters>
{
    [Wire] DataButtonsPanel<int> _skinButtons = new();
    [Wire] Button _confirmButton = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        var skins = Parameters.Location.AvailableSkins;
        _skinButtons.Init(skins, skins[0], Context, Parameters.SkinPreview.Select);
        Parameters.SkinPreview.Init();
        Parameters.SkinPreview.Select(skins[0]);
        _confirmButton.SetOnClickListener(OnSkinConfirmed);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (Parameters.SkinPreview.Alive()) Parameters.SkinPreview.Clear();
    }

    void OnSkinConfirmed()
    {
        Context.ProcessCommand(new UpdateLocationSkinInput(Parameters.Location.Id, _skinButtons.Selected));
        CloseSelf();
        Parameters.OnSkinSelected?.Invoke();
    }
}

/// <summary>The button of a skin, whose data is the skin's id.</summary>
public sealed class SkinSelectionButtonHandler : OrvelKestraBehavior<PresentationContext>, IDataButtonHandler<int>
{
    [Wire] Image _picture = null!;
    [Wire] Text _nameText = null!;

    public void Init(int data)
    {
        var skin = Context.Definitions.Get<LocationSkinDefinition>(data);
        Context.Assets.LoadSprite(_picture, skin);
        _nameText.Value = skin.NameLocaKey.Translate();
    }
}

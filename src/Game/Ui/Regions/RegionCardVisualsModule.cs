namespace Hollowmere.Ui;

/// <summary>The region's view, name and place on the line.</summary>
public sealed class RegionCardVisualsModule : RegionCardModule
{
    [Wire] Image _backgroundImage = null!;

    /// <summary>Covers the picture of a region that the player can unlock now.</summary>
    [Wire] UiRect _seal = null!;
    [Wire] Text _titleText = null!;
    [Wire] Text _regionText = null!;

    /// <summary>Holds the number; the regions of events and seasons have an icon instead.</summary>
    [Wire] UiRect _number = null!;

    /// <summary>The frame around the region where the player is now.</summary>
    [Wire] Image _selectionImage = null!;

    protected override void OnInit()
    {
        Context.Assets.LoadSprite(_backgroundImage, Definition);
        _seal.SetActive(IsAvailable && !IsVisited);
        _titleText.Value = Definition.NameLocaKey.Translate();
        _regionText.Value = $"{Definition.Ordering}";
        _number.SetActive(Definition.ContentCategoryId == ContentCategory.Regular);
        _selectionImage.SetActive(Context.ScreenNavigator.IsRegionActive(Definition.Id));
    }

    public override void OnRevealed() => _seal.SetActive(false);
}

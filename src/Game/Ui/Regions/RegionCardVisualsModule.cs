namespace Hollowmere.Ui;

/// <summary>The region's view, name and place on the line.</summary>
public sealed class RegionCardVisualsModule : RegionCardModule
{
    [Wire] Image _backgroundImage = null!;

    /// <summary>Over the view of a region that the player may open now.</summary>
    [Wire] UiRect _seal = null!;
    [Wire] Text _titleText = null!;
    [Wire] Text _regionText = null!;

    /// <summary>The regions of events and seasons have a sign in its place.</summary>
    [Wire] UiRect _number = null!;

    /// <summary>Around the region that the player sees now.</summary>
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

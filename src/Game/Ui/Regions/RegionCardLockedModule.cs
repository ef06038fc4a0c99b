using Corvane.Common.Utils;
using Hollowmere.Models;

namespace Hollowmere.Ui;

/// <summary>For a region that the player has not reached: which level it takes.</summary>
public sealed class RegionCardLockedModule : RegionCardModule
{
    [Wire] UiRect _levelHolder = null!;
    [Wire] Text _levelRequiredText = null!;
    [Wire] List<Image> _greyscaleImages = [];
    [Wire] Image _contractorImage = null!;

    protected override void OnInit()
    {
        bool waitsForLevel = !IsAvailable && Definition.ContentCategoryId == ContentCategory.Regular;
        _levelHolder.SetActive(!IsAvailable);
        _levelRequiredText.Value = waitsForLevel ? Context.Localization.Translate("GUI011", Definition.LevelFrom) : "";
        foreach (var image in _greyscaleImages) image.Effect = waitsForLevel ? UiLook.Gray : UiLook.Plain;
        if (Definition.Contractor is { } contractor) Context.Assets.LoadSprite(_contractorImage, contractor);
    }
}

namespace Hollowmere.Ui;

/// <summary>For a region that the player has not reached: shows the required level, and what they will find there.</summary>
public sealed class RegionCardLockedModule : RegionCardModule
{
    [Wire] UiRect _levelHolder = null!;
    [Wire] Text _levelRequiredText = null!;
    [Wire] List<Image> _greyscaleImages = [];
    [Wire] Image _contractorImage = null!;
    [Wire] Text _aboutText = null!;
    [Wire] UiRect _goodsParent = null!;
    [Wire] SpriteBehaviour _goodPrefab = null!;
    [Wire] int _maxGoods;

    protected override void OnInit()
    {
        bool waitsForLevel = !IsAvailable && Definition.ContentCategoryId == ContentCategory.Regular;
        _levelHolder.SetActive(!IsAvailable);
        _levelRequiredText.Value = waitsForLevel ? "GUI011".Translate(Definition.LevelFrom) : "region.opens_soon".Translate();
        foreach (var image in _greyscaleImages) image.Effect = waitsForLevel ? UiLook.Gray : UiLook.Plain;
        _contractorImage.SetActive(!IsAvailable && Definition.Contractor != null);
        if (!IsAvailable) Context.Assets.LoadSprite(_contractorImage, Definition.Contractor?.SpriteId);
        _aboutText.SetActive(waitsForLevel);
        _aboutText.Value = waitsForLevel ? $"region.about.{Definition.Id}".Translate() : "";
        Context.Pool.ReturnChildren(_goodPrefab, _goodsParent);
        if (!IsAvailable) ShowGoods();
    }

    void ShowGoods()
    {
        int region = Definition.Id;
        var goods = (Context.Definitions.Get<DestinationDefinition>(one => one.RegionId == region) ?? []).Select(static one => one.Article);
        foreach (var good in goods.Where(static good => good.Category == ArticleCategory.RawMaterial)
            .DistinctBy(static good => good.Id).Take(_maxGoods))
            Context.Pool.Retrieve(_goodPrefab, _goodsParent)!.Init(new Article(good.Id, 1), Context);
    }
}

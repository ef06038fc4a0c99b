namespace Hollowmere.Ui;

/// <param name="RewardItem">What is shown.</param>
/// <param name="CustomDescription">Ready to be shown, in place of the usual one.</param>
[PopupData(PopupIds.RewardVisualization)]
public sealed record RewardVisualizationParameters(Item RewardItem, string? CustomDescription = null);

/// <summary>One thing of a reward, large, with what there is to know about it.</summary>
public sealed class RewardVisualisationPopup : MerrowPopup<RewardVisualizationParameters>
{
    [Wire] Text _title = null!, _descriptionText = null!;
    [Wire] Image _backgroundColorImage = null!, _offerImage = null!;
    [Wire] Color _defaultColor;
    [Wire] ContainerRegionBadgeElement _regionBadge = null!;
    [Wire] ContainerPowerBadgeElement _powerBadge = null!;
    [Wire] PopulationElement _population = null!;

    protected override void Init()
    {
        var item = Parameters.RewardItem;
        var train = item.FindShownTrain(Context);
        if (train != null) item = new(ItemCategory.Train, train.Id, 1, 0);
        Context.Assets.LoadSprite(_offerImage, item, out var visuals);
        _title.Value = visuals.Name.Translate();
        _descriptionText.Value = Parameters.CustomDescription ?? item.Describe(Context);
        _backgroundColorImage.Shade(train?.Rarity.UiBackgroundColor ?? _defaultColor);
        _regionBadge.Init(train?.Region ?? 0);
        _powerBadge.Init(train);
        _population.Init(item);
    }
}

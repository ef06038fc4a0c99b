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
        var train = item.FindTrain(Context) ?? Unlocked<TrainDefinition>(item, UnlockedContentCategory.Train);
        if (train != null) item = new(ItemCategory.Train, train.Id, 1, 0);
        Context.Assets.LoadSprite(_offerImage, item, out var visuals);
        _title.Value = visuals.Name.Translate();
        _descriptionText.Value = Parameters.CustomDescription ?? train?.GetKindText() ?? Describe(item, visuals.Description);
        _backgroundColorImage.Shade(train?.Rarity.UiBackgroundColor ?? _defaultColor);
        _regionBadge.Init(train?.Region ?? 0);
        _powerBadge.Init(train);
        _population.Init(item);
    }

    static T? Unlocked<T>(Item item, UnlockedContentCategory kind) where T : DefinitionBase, ISingleKeyDefinition, new() =>
        UnlockOf(item) is { } unlock && unlock.ContentCategory == kind ? Context.Definitions.Find<T>(unlock.ContentId) : null;

    static UnlockedContentDefinition? UnlockOf(Item item) =>
        item.Id == ItemCategory.UnlockedContent ? Context.Definitions.Find<UnlockedContentDefinition>(item.Value) : null;

    static string Describe(Item item, string? amount) => item.Id switch
    {
        ItemCategory.EventBoost => $"{"GUI1300".Translate()}<br>{EffectOf(item)}",
        ItemCategory.Boost or ItemCategory.EndlessBoost => $"{"GUI1301".Translate()} {amount}<br>{EffectOf(item)}",
        ItemCategory.Container => Context.Definitions.Get<ContainerDefinition>(item.Value).DescribeContents(Context),
        ItemCategory.CityBuilding => "reward.building".Translate(),
        ItemCategory.TemporaryDispatcher or ItemCategory.EventDispatcher or ItemCategory.EndlessDispatcher =>
            $"{"GUI226".Translate()}<br>{amount}",
        ItemCategory.DestinationMultiplier => Context.Localization.Translate("GUI475", item.Amount),
        ItemCategory.GenerateJob => "GUI540".Translate(),
        ItemCategory.Article => Context.Definitions.Get<ArticleDefinition>(item.Value).DescriptionLocaKey.Translate(),
        _ => UnlockOf(item)?.ContentCategory switch
        {
            UnlockedContentCategory.Destination
                when Unlocked<DestinationDefinition>(item, UnlockedContentCategory.Destination) is { } place =>
                Context.Localization.Translate("GUI459", place.Article.NameLocaKey.Translate()),
            UnlockedContentCategory.JobLocation => "GUI540".Translate(),
            UnlockedContentCategory.Avatar => "GUI873".Translate(),
            _ => "",
        },
    };

    static string EffectOf(Item boost) =>
        Context.Definitions.Get<BoostDefinition>(boost.Value).Format(BoostDescriptionFormat.Long, Context);
}

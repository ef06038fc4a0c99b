namespace Hollowmere.Ui;

/// <summary>A card with a train that can be won.</summary>
public sealed class TrainRouletteTrainView : RouletteCard
{
    [Wire] Image _previewImage = null!, _eraImage = null!, _categoryImage = null!, _rarityImage = null!;
    [Wire] Text _capacityLabel = null!;
    [Wire] RegionElement _regionBadge = null!;
    [Wire] UiRect _ownedPanel = null!, _lockedPanel = null!;

    /// <summary>Shown if the train has been won from this container and can't be won again.</summary>
    [Wire] UiRect _collectedPanel = null!;

    /// <param name="region">The ordering of the region to which an event train would belong.</param>
    public void Init(Item reward, int region, bool isCollected, Action onClick, int guaranteedCapacity)
    {
        var train = Context.Definitions.Get<TrainDefinition>(reward.Value);
        Init(reward, train.Rarity, _previewImage, onClick);
        int home = train.Region == TrainPresenter.EventTrainRegion ? region : train.Region;
        bool isOwned = isCollected || Context.Turntable.IsKnown(train.Id, home);
        _capacityLabel.Value = $"{(guaranteedCapacity > 0 ? guaranteedCapacity : train.MinPower())}";
        Context.Assets.LoadSprite(_eraImage, train.Era.SpriteId);
        Context.Assets.LoadSprite(_rarityImage, train.Rarity.LargeSpriteId);
        Context.Assets.LoadSprite(_categoryImage, train.ContentCategorySpriteId(Context));
        _regionBadge.Init(home);
        _ownedPanel.SetActive(isOwned);
        _collectedPanel.SetActive(isCollected);
        _lockedPanel.SetActive(Context.Trains.GetTrainState(train, allowNewBadge: false) == TrainState.Locked);
    }
}

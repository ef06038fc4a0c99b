namespace Hollowmere.Ui;

/// <summary>A container, shown as the train that it is sure to hold, or as the container itself.</summary>
public sealed class ContainerItemView : ItemView
{
    [Wire] bool _showTrainName, _showContainerName;

    /// <summary>Whether to show the container in any case, so that it doesn't reveal its train.</summary>
    [Wire] bool _forceContainer;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        if (item.Id != ItemCategory.Container) return;
        var container = Context.Definitions.Get<ContainerDefinition>(item.Value);
        if (_forceContainer) Context.Assets.LoadSprite(ItemImage, container.ContainerType);
        bool isTrain = !_forceContainer && container.TrainId >= 1;
        InitName(isTrain ? _showTrainName : _showContainerName, _forceContainer ? container.ContainerType.NameLocaKey.Translate() : null);
    }

    public void InitName(bool showName, string? name)
    {
        if (!string.IsNullOrEmpty(name)) NameText?.Set(name);
        NameText.SetActiveSafe(showName);
    }
}

/// <summary>A train that can be won, with the power that it has and the most that it can reach.</summary>
public sealed class RewardTrainItemView : ItemView
{
    [Wire] Image _capacityImage = null!;

    /// <summary>Whether to show the train's picture instead of the medal of its rarity.</summary>
    [Wire] bool _useTrainPreview;
    [Wire] bool _forceShowContainerAmount;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        _capacityImage.SetActive(item.TryGetTrain(Context, out var train));
        if (train != null) InitVisuals(train, GetPower(item, train));
        else if (_forceShowContainerAmount && item is { Id: ItemCategory.Container, Amount: < 2 }) DescriptionText?.Set("1");
    }

    void InitVisuals(TrainDefinition train, int power)
    {
        Context.Assets.LoadSprite(ItemImage, _useTrainPreview ? train.PreviewSpriteId : train.Rarity.LargeSpriteId);
        DescriptionText?.Set($"{power}/{train.MaxPower()}");
    }

    int GetPower(Item item, TrainDefinition train) =>
        item.Id == ItemCategory.Container && Context.Definitions.Get<ContainerDefinition>(item.Value).Power is >= 1 and var power
            ? power
            : train.MinPower();
}

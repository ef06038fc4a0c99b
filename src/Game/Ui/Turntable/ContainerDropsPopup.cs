namespace Hollowmere.Ui;

/// <param name="Droppables">Containers and reward pools.</param>
[PopupData(PopupIds.ContainerDrops)]
public sealed record ContainerDropsParameters(IEnumerable<Item> Droppables);

/// <summary>What containers and reward pools can give, and how likely each thing is.</summary>
public sealed class ContainerDropsPopup : MerrowPopup<ContainerDropsParameters>
{
    [Wire] UiRect _content = null!;
    [Wire] ContainerChanceElement _containerPrefab = null!;

    protected override void Init()
    {
        Context.Pool.ReturnChildren(_containerPrefab, _content);
        foreach (var (category, id) in Parameters.Droppables.Select(static item => (item.Id, item.Value)).Distinct())
        {
            if (category == ItemCategory.Container) Add().Init(Context.Definitions.Get<ContainerDefinition>(id));
            else if (category == ItemCategory.RewardPool) Add().Init(Context.Definitions.Get<RewardPoolDefinition>(id));
        }
    }

    ContainerChanceElement Add() => Context.Pool.Retrieve(_containerPrefab, _content)!;
}

/// <summary>The chances of one container or reward pool.</summary>
public sealed class ContainerChanceElement : OrvelKestraBehavior<PresentationContext>
{
    const int DecimalPlaces = 1, Certain = 100;

    [Wire] Text _containerNameText = null!, _infoText = null!;
    [Wire] Image _iconImage = null!;
    [Wire] WeightedRewardChancesPanel _chances = null!;

    public void Init(ContainerDefinition container)
    {
        Show(container.ContainerType.NameLocaKey, container.ContainerType.SpriteId);
        if (container.HasSpecificTrains)
        {
            _infoText.Value = "drops.train".Translate();
            var trains = Context.GetModel<IContainerModel>().GetRemainingTrains(container.Id);
            _chances.Init(new WeightedReward([.. trains.Select(static id => new Item(ItemCategory.Train, id, 1, 1))]), DecimalPlaces);
            return;
        }
        _chances.Init(container.GetWeightedReward(Context.GameModel), DecimalPlaces);
        _infoText.Value =
            (container.IsTrainOnlyContainer ? "drops.train" : container.IsTrainPartsOnlyContainer ? "drops.one" : "drops.both")
            .Translate();
        if (container.IsTrainOnlyContainer) return;
        foreach (var (rarity, chance) in container.TrainRarityChance.Index())
            _chances.Add(new Item(ItemCategory.Article, Articles.CommonTrain + rarity, 1, chance), Certain, DecimalPlaces);
    }

    public void Init(RewardPoolDefinition pool)
    {
        Show(pool.NameLocaKey, pool.SpriteId);
        _infoText.Value = "drops.one".Translate();
        _chances.Init(Context.GameModel.ScaleRewardByPlayerRegion(pool.Reward), DecimalPlaces);
    }

    void Show(string? nameLocaKey, string? spriteId)
    {
        _containerNameText.Value = nameLocaKey.Translate();
        Context.Assets.LoadSprite(_iconImage, spriteId);
    }
}

/// <summary>The things of a weighted reward, each with its chance.</summary>
public sealed class WeightedRewardChancesPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ChanceView _itemPrefab = null!;

    public static string Format(float weight, float totalWeight, int decimalPlaces) =>
        "number.percent".Translate($"{decimal.Round((decimal)(weight / totalWeight * 100), decimalPlaces):0.###}");

    public void Init(WeightedReward reward, int decimalPlaces)
    {
        Context.Pool.ReturnChildren(_itemPrefab, Transform);
        foreach (var item in reward) Add(item, reward.TotalWeight, decimalPlaces);
    }

    /// <summary>What has no chance is left out.</summary>
    public void Add(Item item, float totalWeight, int decimalPlaces)
    {
        if (item.Weight > 0)
            Context.Pool.Retrieve(_itemPrefab, Transform)!.SetValues(item, Format(item.Weight, totalWeight, decimalPlaces));
    }
}

/// <summary>One thing that can be won, and its chance.</summary>
public sealed class ChanceView : ItemView
{
    [Wire] Text _chanceText = null!;

    public void SetValues(Item item, string chance)
    {
        Init(item);
        if (item.Amount == 1) DescriptionText?.Set("");
        _chanceText.Value = chance;
    }
}

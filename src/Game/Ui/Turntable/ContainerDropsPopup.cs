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

/// <summary>The chances of one container or reward pool: its trains side by side, and what else it can give.</summary>
public sealed class ContainerChanceElement : OrvelKestraBehavior<PresentationContext>
{
    const int DecimalPlaces = 1, Certain = 100;

    [Wire] Text _containerNameText = null!, _infoText = null!;
    [Wire] Image _iconImage = null!, _field = null!;
    [Wire] ContainerRegionBadgeElement _regionElement = null!;
    [Wire] UiRect _trains = null!;
    [Wire] TrainChanceView _trainsPrefab = null!;
    [Wire] WeightedRewardChancesPanel _chances = null!;

    /// <summary>The background of a reward pool, which has no colour of its own.</summary>
    [Wire] Color _poolColor = Color.White;

    public void Init(ContainerDefinition container)
    {
        string info = container.HasSpecificTrains || container.IsTrainOnlyContainer ? "drops.train"
            : container.IsTrainPartsOnlyContainer ? "drops.one" : "drops.both";
        Show(container.ContainerType.NameLocaKey, container.ContainerType.SpriteId, container.ContainerType.BackgroundColor, info);
        _regionElement.Init(container);
        if (container.HasSpecificTrains)
        {
            var trains = Context.GetModel<IContainerModel>().GetRemainingTrains(container.Id);
            ShowGoods(new([.. trains.Select(static id => new Item(ItemCategory.Train, id, 1, 1))]));
            return;
        }
        ShowGoods(container.IsTrainOnlyContainer ? default : container.GetWeightedReward(Context.GameModel));
        ShowTrains(container);
    }

    public void Init(RewardPoolDefinition pool)
    {
        Show(pool.NameLocaKey, pool.SpriteId, _poolColor, "drops.one");
        _regionElement.Init(container: null);
        var amounts = Context.GameModel.ScaleRewardByPlayerRegion(pool.Reward);          // the scaled items have no weights
        ShowGoods(new([.. pool.Reward.Zip(amounts, static (item, scaled) => new Item(item, scaled.Amount, item.Weight))]));
    }

    void Show(string? nameLocaKey, string? spriteId, Color color, string info)
    {
        _containerNameText.Value = nameLocaKey.Translate();
        _infoText.Value = info.Translate();
        Context.Assets.LoadSprite(_iconImage, spriteId);
        (_field.Color, _field.Bottom) = (Color.Lerp(color, Color.White, 0.25f), color);
        Context.Pool.ReturnChildren(_trainsPrefab, _trains);
        _trains.SetActive(false);
    }

    void ShowGoods(WeightedReward goods)
    {
        _chances.SetActive(!goods.IsEmpty());
        _chances.Init(goods, DecimalPlaces);
    }

    void ShowTrains(ContainerDefinition container)
    {
        var trains = new List<Item>();
        container.GetPossibleTrains(trains, Context.GameModel);
        var byRarity = trains.ToLookup(item => Context.Definitions.Get<TrainDefinition>(item.Value).RarityId - 1);
        foreach (var (rarity, chance) in container.TrainRarityChance.Index().Where(static one => one.Item > 0))
        {
            _trains.SetActive(true);
            string text = WeightedRewardChancesPanel.Format(chance, Certain, DecimalPlaces);
            Context.Pool.Retrieve(_trainsPrefab, _trains)!.Init(rarity, text, byRarity[rarity]);
        }
    }
}

/// <summary>All trains of a rarity that can be won, and how likely it is that one of them is.</summary>
public sealed class TrainChanceView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _chanceText = null!;
    [Wire] FourwayGradient _gradient = null!;
    [Wire] UiRect _cards = null!;
    [Wire] TrainRouletteTrainView _cardPrefab = null!;

    /// <param name="rarity">The rarity, counted from 0.</param>
    public void Init(int rarity, string chance, IEnumerable<Item> trains)
    {
        _nameText.Value =
            new Item(ItemCategory.Article, Articles.CommonTrain + rarity, 1, 0).GetVisuals(Context).Name.TranslateOrDefault();
        _chanceText.Value = chance;
        _gradient.SetColors(Context.Definitions.Get<RarityDefinition>(rarity + 1).BackgroundGradient);
        Context.Pool.ReturnChildren(_cardPrefab, _cards);
        int region = Context.GetModel<IPlayerModel>().Region?.Ordering ?? 0;
        foreach (var train in trains)
        {
            var card = Context.Pool.Retrieve(_cardPrefab, _cards)!;
            card.Init(train, region, isCollected: false, static () => { }, guaranteedCapacity: 0);
            card.Focus(1, 0);
        }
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

    /// <summary>Adds an item and its chance. Items without a chance are left out.</summary>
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
    [Wire] FourwayGradient _gradient = null!;

    public void SetValues(Item item, string chance)
    {
        Init(item);
        _gradient.SetColors((item.TryGetTrain(Context, out var train) ? train!.Rarity : item.GetRarity(Context)).BackgroundGradient);
        if (item.Amount == 1) DescriptionText?.Set("");
        else if (item.Id == ItemCategory.Article) DescriptionText?.Set($"×{item.Amount:N0}");
        _chanceText.Value = chance;
    }
}

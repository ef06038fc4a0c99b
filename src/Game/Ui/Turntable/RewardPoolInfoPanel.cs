namespace Hollowmere.Ui;

/// <param name="Droppable">The container or the reward pool that is sold.</param>
/// <param name="Price">The price of one.</param>
/// <param name="OnBuyClick">Called with the number that the player buys, once they can pay.</param>
public sealed record RewardPoolPanelParameters(Item Droppable, Price Price, Action<int> OnBuyClick)
{
    /// <summary>For a price in bonus coins: whether a transaction is that of this offer.</summary>
    public Predicate<TransactionData> IsTransaction { get; init; } = static _ => false;

    /// <summary>Whether the shop is open and still sells the container or reward pool.</summary>
    public Func<bool> IsOnSale { get; init; } = static () => true;

    /// <summary>How many can be bought; null without a limit.</summary>
    public int? AvailableCount { get; init; }
    public DateTime AvailableAt { get; init; }
    public bool AllowMultiPurchase { get; init; }

    /// <summary>How many the player has chosen to buy.</summary>
    public int Amount { get; set; } = 1;
}

/// <summary>The place beside the roulette for the card of what is sold there. Lucky containers have a card of their own.</summary>
public sealed class RewardPoolInfoPanelProxy : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RewardPoolInfoPanel _defaultContainer = null!, _luckyContainer = null!;

    public void Init(RewardPoolPanelParameters parameters)
    {
        this.SetActive(true);
        Context.Pool.ReturnChildren(_defaultContainer, Transform);
        Context.Pool.ReturnChildren(_luckyContainer, Transform);
        Context.Pool.Retrieve(IsLucky(parameters.Droppable) ? _luckyContainer : _defaultContainer, Transform)!.Init(parameters);
    }

    bool IsLucky(Item droppable) => droppable.Id == ItemCategory.Container
        && Context.Definitions.Get<ContainerDefinition>(droppable.Value).ContainerType.VisualType == ContainerVisualType.LUCKY;
}

/// <summary>The card beside the roulette that sells a container.</summary>
public sealed class RewardPoolInfoPanel : OrvelKestraBehavior<PresentationContext>, ISubjectCard
{
    const int MaxSinglePurchaseCount = 50, VideoRewardId = 11;

    [Wire] Image _mainImage = null!, _field = null!;
    [Wire] Text _titleText = null!, _rewardCountText = null!, _availableCountText = null!;
    [Wire] ContainerRegionBadgeElement _regionElement = null!;
    [Wire] UiRect _availableCountPanel = null!;
    [Wire] Button _infoButton = null!;
    [Wire] NumberInputBehaviour _amountInput = null!;
    [Wire] BuyButtonBehaviour _buyButton = null!;
    [Wire] DynamicArticlesPanel _pricePanel = null!;

    /// <summary>How many of its trains a lucky container has given already.</summary>
    [Wire] ProgressBarFillAmountComponent? _wonBar;

    /// <summary>The background of a reward pool, which has no colour of its own.</summary>
    [Wire] Color _poolColor = Color.White;

    RewardPoolPanelParameters _parameters = null!;

    public Subject Subject =>
        new(_parameters.Amount > 1 ? $"{_parameters.Amount} × {_titleText.Value}" : _titleText.Value, null, _rewardCountText.Value, _field.Color)
        {
            Picture = _mainImage.Sprite,
        };

    public void Init(RewardPoolPanelParameters parameters)
    {
        _parameters = parameters;
        ShowContents(parameters.Droppable);
        _infoButton.SetOnClickListener(() => Context.Popups.Open(new ContainerDropsParameters([parameters.Droppable])));
        int payment = parameters.Price.IsArticle() ? parameters.Price.Article.Id : 0;
        // A click on the keys would lead to the shop's containers, but the player is buying one already
        _pricePanel.Init(allowRedirect: payment != Articles.Keys, payment == 0 ? [] : [payment]);
        InitCount();
        InitPrice(_amountInput.Object.Active ? _amountInput.Value : 1);
    }

    protected override void WhenDisabled() => _buyButton.Clear();

    void ShowContents(Item droppable)
    {
        var container = droppable.Id == ItemCategory.Container ? Context.Definitions.Get<ContainerDefinition>(droppable.Value) : null;
        var pool = container == null ? Context.Definitions.Get<RewardPoolDefinition>(droppable.Value) : null;
        var train = droppable.FindTrain(Context);
        _regionElement.Init(container);
        Context.Assets.LoadSprite(_mainImage, train?.PreviewSpriteId ?? container?.ContainerType.SpriteId ?? pool?.SpriteId);
        _titleText.Value = (train?.NameLocaKey ?? container?.ContainerType.NameLocaKey ?? pool?.NameLocaKey).Translate();
        _field.Bottom = train?.Rarity.UiBackgroundColor ?? container?.ContainerType.BackgroundColor ?? _poolColor;
        _field.Color = Color.Lerp(_field.Bottom, Color.White, 0.4f);
        _rewardCountText.Value =
            train?.GetKindText() ?? "GUI637".Translate(container == null ? pool!.Reward.Count : CountPrizes(container));
        _infoButton.SetActive(train == null);
        if (container != null) _wonBar?.SetProgress(container.SpecificTrains.Count - CountPrizes(container), container.SpecificTrains.Count);
    }

    /// <summary>Counts what a container can give. What has been won from a lucky container is no longer in it.</summary>
    int CountPrizes(ContainerDefinition container) => container.ContainerType.VisualType == ContainerVisualType.LUCKY
        ? Context.GetModel<IContainerModel>().GetRemainingTrains(container.Id).Count()
        : container.GetPrizes(Context).Count;

    void InitCount()
    {
        _availableCountPanel.SetActive(_parameters is { AvailableCount: not null } or { AllowMultiPurchase: true });
        _availableCountText.Value = _parameters.AvailableCount is { } count ? $"{"GUI430".Translate()} {count}" : "GUI543".Translate();
        int most = Math.Min(_parameters.AvailableCount ?? MaxSinglePurchaseCount, MaxSinglePurchaseCount);
        _amountInput.SetActive(most > 1 && _parameters.AllowMultiPurchase && _parameters.AvailableAt <= Context.ServerTime);
        if (_amountInput.Object.Active) _amountInput.Init(_parameters.Amount, 1, most, InitPrice);
    }

    void InitPrice(int amount)
    {
        var (sold, price) = (_parameters, _parameters.Price);
        sold.Amount = amount;
        if (amount > 1) price = new Article(price.Article.Id, price.Article.Amount * amount);
        var tag = new PriceTag(price, () => sold == _parameters && IsAvailable())
        {
            AvailableFrom = _parameters.AvailableAt, VideoRewardId = VideoRewardId, IsTransaction = _parameters.IsTransaction,
        };
        tag.Show(_buyButton, Buy, () => OnNotEnoughArticles(price));

        void Buy()
        {
            sold.Amount = 1;
            sold.OnBuyClick(amount);
        }
    }

    bool IsAvailable() => _parameters.AvailableCount is not < 1 && _parameters.IsOnSale();

    void OnNotEnoughArticles(Price price)
    {
        if (!IsAvailable() || _parameters.AvailableAt > Context.ServerTime) return;
        if (price.IsArticle()) Context.Shop.TryResolveInsufficient(price.Article, ResolveInsufficientOptions.ShowFloatingText);
    }
}

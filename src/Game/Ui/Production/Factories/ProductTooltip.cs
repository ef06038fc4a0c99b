namespace Hollowmere.Ui;

/// <summary>
/// What the chosen product needs, and the button that orders it. What is finished, or waits on trains for it, that button takes first.
/// </summary>
public sealed class ProductTooltip : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>So long after goods have been taken or ordered a second click does nothing else, in seconds.</summary>
    const double Moment = 0.5;

    [Wire] Image _icon = null!;
    [Wire] Image _ground = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text _ownedAmountText = null!;
    [Wire] Text _amountText = null!;
    [Wire] Text _timeText = null!;
    [Wire] ArticleNavigationButton _navigationButtonPrefab = null!;
    [Wire] UiRect _navigationParent = null!;
    [Wire] Text _needsText = null!;
    [Wire] ButtonBehaviour _makeButton = null!;

    FactoryData _factory = null!;
    ProductLevelDefinition _product = null!;
    Action _collect = null!;
    double _takenAt = double.MinValue, _orderedAt = double.MinValue;

    /// <summary>On the button; nothing yet for a product that has just been chosen.</summary>
    string? _words;

    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();
    GoodsGuide Goods => field ??= new(Context);
    JobGuide Jobs => field ??= new(Context);
    bool IsAskedFor => Goods.IsLacking(_product.ProductId) || Goods.IsLackingForTown(_product.ProductId);
    MissingArticles? Missing => Warehouse.GetMissingPurchasableArticles(_product.Articles);

    /// <param name="factory">Where it is made.</param>
    /// <param name="product">The chosen one.</param>
    /// <param name="collect">Takes all that is finished.</param>
    public void Init(FactoryData factory, ProductLevelDefinition product, Action collect)
    {
        (_factory, _product, _collect, _words) = (factory, product, collect, null);
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        Context.Assets.LoadSprite(_icon, article);
        _ground.ShowGround(article.Id, Context);
        _nameText.Value = article.NameLocaKey.Translate();
        Context.Pool.ReturnChildren(_navigationButtonPrefab, _navigationParent);
        foreach (var need in product.Articles)
            Context.Pool.Retrieve(_navigationButtonPrefab, _navigationParent)!.Init(need, ArticleContext.Factory);
        _makeButton.Init(OnClick, OnClick);
        Refresh();
    }

    /// <summary>What it shows now fades away over what comes next.</summary>
    public void FadeOver() => Get<CanvasGroup>()!.FadeOver();

    /// <summary>When the stock or the queue has changed.</summary>
    public void Refresh()
    {
        _amountText.Value = $"×{_product.GetAmount(_factory.Id, Context)}";
        _timeText.Value = _product.GetCraftTime(_factory.Id, Context).Format(TimeSpanFormat.HighestNonZero);
        _ownedAmountText.Value = $"{"GUI135".Translate()}: {Warehouse.GetAmount(_product.ProductId):N0}";
        _needsText.Value = "factory.needs".Translate();
        _makeButton.SetStyle(ButtonStyle.Primary);
        var finished = GetFinished();
        if (finished.Count > 0) ShowCollect(finished);
        else ShowOrder();
    }

    /// <summary>What is missing can be bought with gems, as soon as the player may do that.</summary>
    public void Order()
    {
        var (missing, product) = (Missing, _product);
        if (missing != null && Clock.Now - _orderedAt <= Moment) return;
        if (!_factory.HasFreeSlot(Context.ServerTime))
            Context.Notifications.ShowTranslated("GUI058");
        else if (missing == null || (missing is { IsValid: true } && Context.HasFeature(Feature.FactoryArticlesForGems)))
            Context.PaymentConfirmationManager.PayForArticles(
                missing, () => SendOrder(forGems: missing != null), holds: () => _product == product && _factory.HasFreeSlot(Context.ServerTime));
        else
            Context.Notifications.ShowTranslated("GUI051");
    }

    void OnClick()
    {
        var finished = GetFinished();
        bool isFinished = finished.Count > 0, hasRoom = isFinished && HasRoom(finished);
        if (!hasRoom && Clock.Now - _takenAt <= Moment) return;
        if (isFinished && !hasRoom) Context.ScreenNavigator.ToFullWarehouse();
        else if (!isFinished && !IsNeedWaiting()) Order();
        else
        {
            _takenAt = Clock.Now;
            if (isFinished) _collect();
            else Context.UnloadTrains(ContentCategory.Regular, _makeButton.Transform.Position);
        }
    }

    List<ProductOrder> GetFinished()
    {
        var finished = new List<ProductOrder>();
        _factory.GetFinishedOrders(finished, Context.ServerTime);
        return finished;
    }

    /// <summary>For the newest, which is taken first.</summary>
    bool HasRoom(List<ProductOrder> finished) => Warehouse.CanAdd(finished[^1].Product);

    void ShowCollect(List<ProductOrder> finished)
    {
        var taken = GetTaken(finished);
        if (taken.Count == 0) _makeButton.SetStyle(ButtonStyle.Destructive);
        Say(taken is not [var first, ..] ? "GUI090".Translate()
            : taken.TrueForAll(product => product.Id == first.Id)
                ? "factory.collect".Translate(taken.Sum(static product => product.Amount), NameOf(first.Id))
            : (taken.Count == finished.Count ? "factory.collect_all" : "GUI004").Translate());
        _makeButton.Enable();
    }

    /// <summary>By one click: the newest first, as long as there is room.</summary>
    List<Article> GetTaken(List<ProductOrder> finished)
    {
        int sum = 0;
        return [.. finished.Select(static order => order.Product).Reverse().TakeWhile(product => Warehouse.CanAdd(product.WithAmount(sum += product.Amount)))];
    }

    /// <summary>What is missing comes first. The question that follows says where it is, and what it costs to have it at once.</summary>
    void ShowOrder()
    {
        if (IsNeedWaiting()) Say((Context.HasRoomForCargo(ContentCategory.Regular) ? "dispatch.unload" : "dispatch.make_room").Translate());
        else if (GetMissing() is [_, ..] missing) ShowMissing(missing);
        else
        {
            Say("factory.make".Translate(_product.GetAmount(_factory.Id, Context)));
            if (!IsAskedFor && !_product.Articles.All(Goods.CanSpare)) _makeButton.SetStyle(ButtonStyle.Secondary);
        }
        _makeButton.SetEnabled(_factory.HasFreeSlot(Context.ServerTime));
    }

    /// <summary>What only time brings need not be fetched, nor goods for more than was asked for. Jobs may need more than one order.</summary>
    void ShowMissing(List<Article> missing)
    {
        int index = missing.FindIndex(one =>
            !Jobs.MustWaitFor(Goods.ForAllOrders(one.WithAmount(one.Amount + Warehouse.GetAmount(one.Id)), _product.ProductId)));
        var article = missing[Math.Max(index, 0)];
        Say("dispatch.get".Translate(NameOf(article.Id)), Context.Definitions.Get<ArticleDefinition>(article.Id).SpriteId);
        bool isEnoughOrdered = Goods.IsProvided(_product.ProductId) && !Goods.IsLackingForTown(_product.ProductId);
        if (index < 0 || isEnoughOrdered) _makeButton.SetStyle(ButtonStyle.Secondary);
        _needsText.Value = Goods.TellComing(article) ?? _needsText.Value;
    }

    /// <summary>With the words on the button the needs change as well.</summary>
    void Say(string words, string? spriteId = null)
    {
        if (_words != null && _words != words) FadeOver();
        _makeButton.SetContent(_words = words, spriteId);
    }

    List<Article> GetMissing() =>
        Context.HasFeature(Feature.FactoryArticlesForGems) && Missing is { IsValid: true, Articles: { } missing } ? missing : [];

    /// <summary>Whether trains that are back have on board what is missing.</summary>
    bool IsNeedWaiting() => GetMissing().Exists(article => Goods.IsGoodWaiting(article.Id));

    string NameOf(int articleId) => Context.Definitions.Get<ArticleDefinition>(articleId).NameLocaKey.Translate();

    void SendOrder(bool forGems)
    {
        _orderedAt = Clock.Now;
        Context.Sounds.PlayAudioClip(GenericAudioClip.product_start);
        Context.ProcessCommand(forGems
            ? new OrderProductForGemsInput(_factory.Id, _product.ProductId)
            : new OrderProductInput(_factory.Id, _product.ProductId));
        TriggerEventAsync(new FactoryPresentationEvents.OnProductDeselected(_product.ProductId));
    }
}

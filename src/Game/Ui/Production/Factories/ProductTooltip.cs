namespace Hollowmere.Ui;

/// <summary>
/// Shows what the chosen product needs, and the button that orders it. If finished products wait in the factory, or missing goods on trains
/// that are back, the button collects those first.
/// </summary>
public sealed class ProductTooltip : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// For so many seconds after a click that collected or ordered goods, another click is ignored if it would do something else.
    /// </summary>
    const double RepeatedClickTime = 0.5;

    [Wire] Image _icon = null!;
    [Wire] Image _ground = null!;
    [Wire] Text _nameText = null!;
    [Wire] Text _ownedAmountText = null!;
    [Wire] Text _amountText = null!;
    [Wire] Text _timeText = null!;
    [Wire] RequiredArticlesBehaviour _requiredArticles = null!;
    [Wire] Text _needsText = null!;
    [Wire] ButtonBehaviour _makeButton = null!;

    FactoryData _factory = null!;
    ProductLevelDefinition _product = null!;
    Action _collect = null!;
    double _takenAt = double.MinValue, _orderedAt = double.MinValue;

    /// <summary>The text on the button; null for a product that has just been chosen.</summary>
    string? _words;

    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();
    GoodsGuide Goods => field ??= new(Context);
    JobGuide Jobs => field ??= new(Context);
    bool HasFreeSlot => _factory.HasFreeSlot(Context.ServerTime);
    bool IsAskedFor => Goods.IsLacking(_product.ProductId) || Goods.IsLackingForTown(_product.ProductId);
    MissingArticles? Missing => Warehouse.GetMissingPurchasableArticles(_product.Articles);

    /// <param name="factory">The factory that makes the product.</param>
    /// <param name="product">The recipe of the chosen product.</param>
    /// <param name="collect">Collects all finished products.</param>
    public void Init(FactoryData factory, ProductLevelDefinition product, Action collect)
    {
        (_factory, _product, _collect, _words) = (factory, product, collect, null);
        var article = Context.Definitions.Get<ArticleDefinition>(product.ProductId);
        Context.Assets.LoadSprite(_icon, article);
        _ground.ShowGround(article.Id, Context);
        _nameText.Value = article.NameLocaKey.Translate();
        _requiredArticles.Init(product.Articles, ArticleContext.Factory);
        _makeButton.Init(OnClick, OnClick);
        Refresh();
    }

    /// <summary>Fades out what is shown now over what comes next.</summary>
    public void FadeOver() => Get<CanvasGroup>()!.FadeOver();

    /// <summary>Updates the view when the stock or the queue has changed.</summary>
    public void Refresh()
    {
        _amountText.Value = $"×{_product.GetAmount(_factory.Id, Context)}";
        _timeText.Value = _product.GetCraftTime(_factory.Id, Context).Format(TimeSpanFormat.HighestNonZero);
        _ownedAmountText.Value = $"{LocaKeys.YouOwn.Translate()}: {Warehouse.GetAmount(_product.ProductId):N0}";
        _needsText.Value = "factory.needs".Translate();
        _makeButton.SetStyle(ButtonStyle.Primary);
        var finished = GetFinished();
        if (finished.Count > 0) ShowCollect(finished);
        else ShowOrder();
    }

    /// <summary>Orders the product. Missing goods can be bought with gems, once that feature is available to the player.</summary>
    public void Order()
    {
        var (missing, product) = (Missing, _product);
        if (missing != null && Clock.Now - _orderedAt <= RepeatedClickTime) return;
        if (!HasFreeSlot)
            Context.Notifications.ShowTranslated(LocaKeys.ProductionLineFull);
        else if (missing == null || (missing is { IsValid: true } && Context.HasFeature(Feature.FactoryArticlesForGems)))
            Context.PaymentConfirmationManager.PayForArticles(
                missing, () => SendOrder(forGems: missing != null),
                holds: () => _product == product && HasFreeSlot);
        else
            Context.Notifications.ShowTranslated(LocaKeys.NotEnoughMaterials);
    }

    void OnClick()
    {
        var finished = GetFinished();
        bool isFinished = finished.Count > 0, hasRoom = isFinished && HasRoom(finished);
        if (!hasRoom && Clock.Now - _takenAt <= RepeatedClickTime) return;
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

    /// <summary>Whether the warehouse has room for the newest product, which is collected first.</summary>
    bool HasRoom(List<ProductOrder> finished) => Warehouse.CanAdd(finished[^1].Product);

    void ShowCollect(List<ProductOrder> finished)
    {
        var taken = GetTaken(finished);
        int sum = taken.Sum(static product => product.Amount);
        if (taken.Count == 0) _makeButton.SetStyle(ButtonStyle.Destructive);
        Say(taken is not [var first, ..] ? "GUI090".Translate()
            : taken.TrueForAll(product => product.Id == first.Id)
                ? "factory.collect".Translate(sum, NameOf(first.Id, sum))
            : (taken.Count == finished.Count ? "factory.collect_all" : "GUI004").Translate());
        _makeButton.Enable();
    }

    /// <summary>Returns the products that one click collects: the newest first, as long as there is room.</summary>
    List<Article> GetTaken(List<ProductOrder> finished)
    {
        int sum = 0;
        return [.. finished.Select(static order => order.Product).Reverse()
            .TakeWhile(product => Warehouse.CanAdd(product.WithAmount(sum += product.Amount)))];
    }

    /// <summary>
    /// Shows what the button does. Getting missing goods comes first; the question that follows a click says where they are, and what it
    /// costs to have them at once.
    /// </summary>
    void ShowOrder()
    {
        bool isNeedWaiting = IsNeedWaiting();
        if (isNeedWaiting) Say((Context.HasRoomForCargo(ContentCategory.Regular) ? "dispatch.unload" : "dispatch.make_room").Translate());
        else if (GetMissing() is [_, ..] missing) ShowMissing(missing);
        else
        {
            SayMake();
            if (!IsAskedFor && !_product.Articles.All(Goods.CanSpare)) _makeButton.SetStyle(ButtonStyle.Secondary);
        }
        _makeButton.SetEnabled(isNeedWaiting || HasFreeSlot);
    }

    /// <summary>
    /// Names the first article that the next order lacks and that the player can fetch now; if there is none, the first that other orders
    /// for the jobs will lack. The button is less prominent if only time brings the goods, or if enough of the product has been ordered.
    /// </summary>
    void ShowMissing(List<Article> missing)
    {
        int index = Jobs.FindObtainable(missing);
        if (index < 0)
            index = missing.FindIndex(one => !Jobs.MustWaitFor(Goods.ForAllOrders(Goods.WithStock(one), _product.ProductId)));
        var article = missing[Math.Max(index, 0)];
        if (HasFreeSlot) Say("dispatch.get".Translate(NameOf(article.Id)), Context.Definitions.Get<ArticleDefinition>(article.Id).SpriteId);
        else SayMake();
        bool isEnoughOrdered = Goods.IsProvided(_product.ProductId) && !Goods.IsLackingForTown(_product.ProductId);
        if (index < 0 || isEnoughOrdered) _makeButton.SetStyle(ButtonStyle.Secondary);
        _needsText.Value = missing.Prepend(article).Select(one => Goods.DescribeIncoming(one)).FirstOrDefault(static text => text != null)
            ?? _needsText.Value;
    }

    void SayMake() => Say("factory.make".Translate(_product.GetAmount(_factory.Id, Context)));

    /// <summary>Sets the text on the button. If it changes, the view fades over, since the needs change as well.</summary>
    void Say(string words, string? spriteId = null)
    {
        if (_words != null && _words != words) FadeOver();
        _makeButton.SetContent(_words = words, spriteId);
    }

    List<Article> GetMissing() =>
        Context.HasFeature(Feature.FactoryArticlesForGems) && Missing is { IsValid: true, Articles: { } missing } ? missing : [];

    /// <summary>Whether trains that are back have on board what is missing.</summary>
    bool IsNeedWaiting() => GetMissing().Exists(article => Goods.IsGoodWaiting(article.Id));

    string NameOf(int articleId, int amount = 0) =>
        Context.Definitions.Get<ArticleDefinition>(articleId).GetNameLocaKey(amount).Translate();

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

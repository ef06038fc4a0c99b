namespace Hollowmere.Models.Factories;

/// <summary>The player's factories. Nothing here runs on a timer: what is finished follows from stored times and the server time.</summary>
[Model("factories")]
public sealed partial class FactoryModel : ModelBase<FactoriesSessionData>, IFactoryModel
{

    readonly List<FactoryData> _factories = [];
    readonly Dictionary<int, FactoryDefinition?> _factoryByArticleId = [];
    float _slotPriceExponent;
    float _slotPriceOffset;

    public int Count => _factories.Count;
    public DateTime NextVideoSpeedUpAt { get; private set; }

    protected override void Init(FactoriesSessionData? initialData)
    {
        _slotPriceExponent = Context.Definitions.GetSetting("factory", GameSettingKey.SlotPriceExponent);
        _slotPriceOffset = Context.Definitions.GetSetting("factory", GameSettingKey.SlotPriceOffset);
        if (initialData is null) return;

        NextVideoSpeedUpAt = initialData.NextVideoSpeedUpAt;
        foreach (var factory in initialData.Factories)
            _factories.Add(new FactoryData(Context.Definitions.Get<FactoryDefinition>(factory.DefinitionId), factory));
    }

    protected override void PostInit(FactoriesSessionData? initialData) => RegisterEvent<BoostEvents.OnBoostStarted>(OnBoostStarted);

    public override FactoriesSessionData Export() => new()
    {
        NextVideoSpeedUpAt = NextVideoSpeedUpAt,
        Factories = _factories.ConvertAll(factory => factory.Export()),
    };

    public FactoryData? GetFactory(int factoryId)
    {
        foreach (var factory in _factories)
            if (factory.Id == factoryId) return factory;
        return null;
    }
    public IReadOnlyList<FactoryData> GetFactories() => _factories;

    public IReadOnlyList<Article>? GetArticlesFromProduct(int factoryId, int productIndex) =>
        GetFactory(factoryId) is { } factory && factory.ProductOrders.ElementAtOrDefault(productIndex) is { } order
            ? RowOf(factory, order)?.Articles
            : null;

    public Article GetSlotPrice(int factoryId)
    {
        if (GetFactory(factoryId) is not { } factory) return Article.Empty;

        var number = factory.SlotCount - factory.Definition.StartingSlotCount + 1;
        return new Article(Articles.Gems, (int)MathF.Ceiling(_slotPriceOffset * MathF.Pow(number, _slotPriceExponent) * 0.5f));
    }

    public FactoryDefinition? GetNextFactory() => Context.Definitions.Get<FactoryDefinition>()?
        .Where(factory => factory.ContentCategory != ContentCategory.Event && GetFactory(factory.Id) is null)
        .MinBy(factory => factory.LevelFrom);

    public ProductOrder? GetFinishedProduct(int factoryId, int productIndex, DateTime time) =>
        GetFactory(factoryId) is { } factory && productIndex >= 0 && productIndex < factory.GetFinishedProductsCount(time)
            ? factory.ProductOrders[productIndex]
            : null;

    public DateTime GetEarliestFinishTime(DateTime gameTime) =>
        _factories.Select(factory => factory.GetEarliestFinishTime(gameTime, out _) ?? DateTime.MinValue).DefaultIfEmpty().Max();

    public DateTime GetLastProductFinishedTime() =>
        _factories.Select(factory => factory.GetLastProductFinishTime()).DefaultIfEmpty().Max();

    public FactoryDefinition? GetByArticleId(int articleId)
    {
        if (_factoryByArticleId.TryGetValue(articleId, out var known)) return known;

        var product = Context.Definitions.Find<ProductDefinition>(product => product.Id == articleId);
        return _factoryByArticleId[articleId] = product is null ? null : Context.Definitions.Find<FactoryDefinition>(product.FactoryId);
    }

    public void AcquireFactory(int factoryId)
    {
        if (Context.Definitions.Find<FactoryDefinition>(factoryId) is { } factory) AcquireFactory(factory);
    }

    /// <summary>Does nothing when the player owns it already.</summary>
    public void AcquireFactory(FactoryDefinition factory)
    {
        if (GetFactory(factory.Id) is not null) return;

        _factories.Add(
            new FactoryData(factory, new FactorySessionData { DefinitionId = factory.Id, SlotCount = factory.StartingSlotCount }));
        TriggerEventAsync(new FactoryEvents.OnFactoryAcquired(factory.Id));
    }

    public void SetNextVideoSpeedUpFromTime(DateTime serverTime) =>
        NextVideoSpeedUpAt = serverTime.AddSeconds(Context.Definitions.Get<VideoRewardDefinition>(VideoRewardCategory.SpeedUpProduct).CooldownDuration);

    static ProductLevelDefinition? RowOf(FactoryData factory, ProductOrder order) =>
        factory.Definition.GetProductForLevel(order.Product.Id, order.Level);
}

namespace Hollowmere.Models.Warehouse;

/// <summary>
/// The stock of every article. Some are kept by other models, which register as their storage: their changes go there.
/// </summary>
[Model("warehouse")]
public sealed partial class WarehouseModel : ModelBase<WarehouseSessionData>, IWarehouseModel
{
    const string LogTag = "Warehouse";

    readonly Dictionary<int, ArticleData> _articles = [];
    readonly Dictionary<int, ChangeExternalAmount> _externalChangeHandlers = [];
    readonly Dictionary<int, GetExternalAmount> _externalGetHandlers = [];
    readonly HashSet<int> _activeEvents = [];

    public IReadOnlySet<int> ActiveEvents => _activeEvents;
    public int Level { get; private set; }
    public WarehouseLevelDefinition? LevelDefinition { get; private set; }

    protected override void Init(WarehouseSessionData? initialData)
    {
        if (initialData is null) return;

        foreach (var article in initialData.Articles)
            _articles[article.Id] = new ArticleData(Context.Definitions.Get<ArticleDefinition>(article.Id), article.Amount);
        RecalculateOccupancy();
        SetLevel(initialData.Level);
        RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);
    }

    protected override void PostInit(WarehouseSessionData? initialData)
    {
        var events = new List<EventData>();
        var eventModel = Context.GetReadOnly<IEventModel>();
        // Checks which events were activated, not which are due: the game and its server build their models at different times.
        eventModel?.GetEvents(events, data => data.IsActivated && !eventModel.JoinRequired(data.Id));
        foreach (var data in events) _activeEvents.Add(data.Id);

        RecalculateOccupancy();
        RefreshBoostedCapacity();
    }

    public override WarehouseSessionData Export() => new()
    {
        Level = Level,
        Articles =
        [
            .. _articles.Values.OrderBy(article => article.ArticleId)
                .Select(article => new Article(article.ArticleId, article.Amount))
        ],
    };

    /// <summary>Lets another model keep an article. Either handler may be left out.</summary>
    public void RegisterStorage(int articleId, ChangeExternalAmount? changeHandler, GetExternalAmount? getHandler)
    {
        if (changeHandler is not null) _externalChangeHandlers[articleId] = changeHandler;
        if (getHandler is not null) _externalGetHandlers[articleId] = getHandler;
    }

    public void Add(Article article)
    {
        if (article.IsValid())
            Change(Context.Definitions.Get<ArticleDefinition>(article.Id), article.Amount);
        else
            Log.Warning($"Invalid article id={article.Id}", LogTag);
    }

    public void Add(IEnumerable<Article> articles)
    {
        foreach (var article in articles) Add(article);
    }

    /// <summary>Removes the amount even if there is less in stock, so check <see cref="HasEnough(Article)"/> first.</summary>
    public void Remove(Article article)
    {
        if (!article.IsEmpty()) Change(Context.Definitions.Get<ArticleDefinition>(article.Id), -article.Amount);
    }

    public void Remove(IEnumerable<Article> articles)
    {
        foreach (var article in articles) Remove(article);
    }

    /// <summary>Removes all there is of these articles.</summary>
    public void Remove(IEnumerable<int> articleIds)
    {
        foreach (var articleId in articleIds) RemoveAll(articleId);
    }

    public void ActivateEvent(int eventId)
    {
        _activeEvents.Add(eventId);
        RecalculateOccupancy();
    }

    public void DeactivateEvent(int eventId)
    {
        _activeEvents.Remove(eventId);
        RecalculateOccupancy();
    }

    public void UpgradeWarehouse()
    {
        SetLevel(Level + 1);
        TriggerEventAsync(new WarehouseEvents.OnWarehouseChanged());
    }

    void SetLevel(int level)
    {
        LevelDefinition = Context.Definitions.Get<WarehouseLevelDefinition>(level);
        Level = level;
    }

    void Change(ArticleDefinition definition, int amount)
    {
        var id = definition.Id;
        if (amount == 0 || id is Articles.VideoReward or Articles.Free) return;

        if (_externalChangeHandlers.TryGetValue(id, out var changeExternal))
        {
            changeExternal(new Article(id, amount), Context.ServerTime);
            return;
        }

        if (!IsOfActiveEvent(definition)) return;

        if (TakesRoom(definition)) Occupancy += amount;
        if (_articles.TryGetValue(id, out var stored)) stored.Amount += amount;
        else _articles[id] = new ArticleData(definition, amount);

        var total = GetAmount(id);
        Log.Debug($"Added article id={id}; amount={amount}; total={total}", LogTag);
        TriggerEventAsync(new WarehouseEvents.OnArticleChanged(id, amount, total));
        if (id == Articles.Xp && amount > 0) Context.GetReadOnly<IPlayerModel>()?.CheckAndTriggerPlayerLevelUp();
    }

    void RemoveAll(int articleId)
    {
        if (_externalChangeHandlers.TryGetValue(articleId, out var changeExternal)
            && _externalGetHandlers.TryGetValue(articleId, out var getExternal))
        {
            var time = Context.ServerTime;
            changeExternal(new Article(articleId, -getExternal(articleId, time)), time);
        }
        else if (_articles.Remove(articleId, out var stored))
        {
            if (Counts(stored.Definition)) Occupancy -= stored.Amount;
            TriggerEventAsync(new WarehouseEvents.OnArticleChanged(articleId, -stored.Amount, 0));
        }
    }
}

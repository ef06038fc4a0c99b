namespace Hollowmere.Models.Dispatchers;

[Model("dispatcher")]
public sealed class DispatcherModel : ModelBase<DispatchersSessionData>, IDispatcherModel
{
    /// <summary>By content category. Several categories may share the same dispatchers.</summary>
    readonly Dictionary<int, DispatcherData> _data = [];

    readonly Dictionary<int, OfferPermanentDispatcherDefinition?> _nextOffer = [];

    protected override void Init(DispatchersSessionData? initialData)
    {
        if (initialData is null or { Dispatchers.Count: 0 })
        {
            Log.Debug("No dispatcher data received from server", nameof(DispatcherModel));
            return;
        }
        foreach (var data in initialData.Dispatchers) Create(data).IsStored = true;
    }

    public override DispatchersSessionData Export() => new()
    {
        Dispatchers =
        [
            .. _data.Values.Where(dispatcher => dispatcher.IsStored).Distinct()
            .OrderBy(dispatcher => dispatcher.ContentCategory).Select(Export)
        ]
    };

    public int GetPermanentLevel(int contentCategory) => GetOrCreate(contentCategory).PermanentLevel;

    public int GetSlots(int contentCategory, DateTime gameTime) =>
        GetPermanentSlots(contentCategory) + GetTemporarySlots(contentCategory, gameTime, out _);

    public int GetPermanentSlots(int contentCategory) => GetOrCreate(contentCategory).GetPermanentSlots();

    public int GetTemporarySlots(int contentCategory, DateTime gameTime, out int endlessCount) =>
        GetOrCreate(contentCategory).GetTemporarySlots(gameTime, out endlessCount);

    public OfferPermanentDispatcherDefinition? GetNextPermanent(int contentCategory)
    {
        var dispatcher = GetOrCreate(contentCategory);
        int category = dispatcher.ContentCategory, next = dispatcher.PermanentLevel + 1;
        if (_nextOffer.TryGetValue(category, out var known) && known?.Level == next) return known;
        return _nextOffer[category] = FindPermanentOffer(category, next);
    }

    public bool IsCheaperForGood(int contentCategory, Article price) => GetNextPermanent(contentCategory) is { } next
        && next.PriceArticles.Where((article, i) => article.Id == price.Id && article.Amount < price.Amount
            && Context.GetReadOnly<IPlayerModel>().Level >= next.LevelsFrom.ElementAtOrDefault(i)).Any();

    public DateTime GetExpiration(int contentCategory, int dispatcherId) => GetOrCreate(contentCategory).GetExpiration(dispatcherId);
    public DateTime GetVideoAvailableTime(int contentCategory) => GetOrCreate(contentCategory).VideoRewardAvailableAt;
    public bool WasActive(int contentCategory, int dispatcherId) => GetOrCreate(contentCategory).WasActive(dispatcherId);

    public bool IsActive(int contentCategory, int dispatcherId) =>
        GetOrCreate(contentCategory).IsActive(dispatcherId, Context.ServerTime);

    public bool IsActiveEndless(int contentCategory, int dispatcherId) =>
        GetOrCreate(contentCategory).IsActiveEndless(dispatcherId, Context.ServerTime);

    public bool CanBuy(int contentCategory, DateTime gameTime) =>
        CanBuyTemporary(contentCategory, gameTime) || CanBuyPermanent(contentCategory);

    public bool CanBuyTemporary(int contentCategory, DateTime gameTime) =>
        Context.Definitions.Get<TemporaryDispatcherDefinition>(row => row.ContentCategoryId == contentCategory)
            ?.Exists(row => CanHire(row, gameTime)) ?? false;

    public bool CanHire(TemporaryDispatcherDefinition dispatcher, DateTime gameTime) =>
        !GetOrCreate(dispatcher.ContentCategoryId).IsActive(dispatcher.Id, gameTime)
        && Context.Definitions.GetOfferTemporaryDispatcherDefinitions(dispatcher.Id) switch
        {
            null or [] or [{ IsOrvelOffer: true }] => false,
            [var only] when only.Price.IsVideo() => GetVideoAvailableTime(dispatcher.ContentCategoryId) <= gameTime,
            _ => true,
        };

    public bool CanBuyPermanent(int contentCategory) =>
        GetNextPermanent(contentCategory) is { } next
        && Context.GetReadOnly<IPlayerModel>().Level >= next.LevelsFrom.DefaultIfEmpty().Min();

    /// <summary>Returns the category's own dispatchers, or those of its reference category.</summary>
    public DispatcherData GetOrCreate(int contentCategory)
    {
        if (_data.TryGetValue(contentCategory, out var own)) return own;
        int reference = GetReferenceCategory(contentCategory);
        if (_data.TryGetValue(reference, out var shared)) return shared;
        return _data[contentCategory] = Create(new DispatcherSessionData { ContentCategory = reference, PermanentLevel = 1 });
    }

    public OfferPermanentDispatcherDefinition? FindPermanentOffer(int contentCategory, int level) =>
        Context.Definitions.Find<OfferPermanentDispatcherDefinition>(row => row.ContentCategory == contentCategory && row.Level == level);

    public int GetReferenceCategory(int contentCategory) =>
        Context.Definitions.Get<ContentCategoryDefinition>(contentCategory).ReferenceCategoryId;

    public void UpgradePermanent(int contentCategory)
    {
        var dispatcher = GetToChange(contentCategory);
        int level = dispatcher.PermanentLevel + 1;
        dispatcher.SetPermanent(level, FindPermanentOffer(dispatcher.ContentCategory, level));
        TriggerChanged(contentCategory, DispatcherCategory.Permanent, 0);
    }

    /// <summary>A negative time span hires the dispatcher forever.</summary>
    public void Extend(int contentCategory, int dispatcherId, DateTime gameTime, TimeSpan extendBy)
    {
        GetToChange(contentCategory).Extend(dispatcherId, gameTime, extendBy);
        TriggerChanged(contentCategory, DispatcherCategory.Temporary, dispatcherId);
    }

    public void SetExpirationDate(int contentCategory, int dispatcherId, DateTime expireAt)
    {
        GetToChange(contentCategory).SetExpiration(dispatcherId, expireAt);
        TriggerChanged(contentCategory, DispatcherCategory.Temporary, dispatcherId);
    }

    public void SetVideoRewardTimeFromNow(int contentCategoryId, DateTime gameTime)
    {
        int videoId = Context.Definitions.Get<ContentCategoryDefinition>(contentCategoryId).DispatcherVideoRewardId;
        int cooldown = Context.Definitions.Get<VideoRewardDefinition>(videoId).CooldownDuration;
        GetToChange(contentCategoryId).VideoRewardAvailableAt = gameTime.AddSeconds(cooldown);
    }

    DispatcherData Create(DispatcherSessionData data) =>
        _data[data.ContentCategory] = new DispatcherData(data, FindPermanentOffer(data.ContentCategory, data.PermanentLevel));

    DispatcherData GetToChange(int contentCategory)
    {
        var dispatcher = GetOrCreate(contentCategory);
        dispatcher.IsStored = true;
        return dispatcher;
    }

    void TriggerChanged(int contentCategory, DispatcherCategory category, int id) =>
        TriggerEventAsync(new DispatcherEvents.OnDispatcherChanged(contentCategory, category, id));

    static DispatcherSessionData Export(DispatcherData dispatcher) => new()
    {
        ContentCategory = dispatcher.ContentCategory,
        PermanentLevel = dispatcher.PermanentLevel,
        VideoRewardAvailableAt = dispatcher.VideoRewardAvailableAt,
        TemporaryDispatchers =
        [
            .. dispatcher.Temporary.OrderBy(hire => hire.Key)
                .Select(hire => new TemporaryDispatcherSessionData { DefinitionId = hire.Key, ExpiredAt = hire.Value })
        ]
    };
}

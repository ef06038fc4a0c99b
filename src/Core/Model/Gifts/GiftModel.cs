namespace Hollowmere.Models.Gifts;

public interface IGiftModel : IReadOnlyModel
{
    /// <summary>All gifts, also those that the player has claimed.</summary>
    IEnumerable<GiftData> Received { get; }

    /// <summary>Appends the unclaimed gifts that the predicate accepts.</summary>
    /// <param name="predicate">Null for all.</param>
    /// <param name="includeUnavailable">Whether to include gifts that are not available now and those that a group gift hides.</param>
    void GetGifts(List<GiftData> result, Predicate<GiftData>? predicate, bool includeUnavailable);

    /// <summary>Returns null if there is no such gift, or if <see cref="GetGifts"/> would not include it.</summary>
    GiftData? Get(string id, bool includeUnavailable);
}

/// <summary>The player's gifts. After a long absence, gifts of the same kind are combined into one group gift.</summary>
[Model("gifts")]
public sealed class GiftModel : ModelBase<GiftsSessionData>, IGiftModel
{
    readonly OrderedDictionary<string, GiftData> _gifts = [];

    public IEnumerable<GiftData> Received => _gifts.Values;

    protected override void Init(GiftsSessionData? initialData)
    {
        foreach (var gift in initialData?.Gifts ?? []) Add(gift);
    }

    protected override void PostInit(GiftsSessionData? initialData)
    {
        TimeSpan delay = TimeSpan.FromSeconds(Context.Definitions.GetSetting("game", GameSettingKey.GiftGroupingDelay).Get(0));
        if (Context.Get<GameModel>().LastLoginAt <= Context.ServerTime - delay) Group();
    }

    /// <summary>Omits group gifts, because they are created again at each start.</summary>
    public override GiftsSessionData Export() => new()
    {
        Gifts =
        [
            .. _gifts.Values.Where(gift => !gift.IsGroup).OrderBy(gift => gift.Id, StringComparer.Ordinal).Select(gift => gift.Export())
        ]
    };

    public void GetGifts(List<GiftData> result, Predicate<GiftData>? predicate, bool includeUnavailable)
    {
        foreach (var gift in _gifts.Values)
            if (IsValid(gift, includeUnavailable) && (predicate?.Invoke(gift) ?? true)) result.Add(gift);
    }

    public GiftData? Get(string id, bool includeUnavailable) =>
        _gifts.GetValueOrDefault(id) is { } gift && IsValid(gift, includeUnavailable) ? gift : null;

    /// <summary>A gift that is known already is left alone.</summary>
    public void TryAdd(GiftSessionData data)
    {
        if (_gifts.ContainsKey(data.Id)) return;
        Add(data);
        TriggerEventAsync(new GiftEvents.OnGiftAdded(data.Id, data.Type, data.Metadata?.Category));
    }

    public void Claim(GiftData gift)
    {
        gift.ClaimedAt = Context.ServerTime;
        TriggerEventAsync(new GiftEvents.OnGiftClaimed(gift.Id, gift.Type, gift));
    }

    bool IsValid(GiftData gift, bool includeUnavailable) =>
        gift.ClaimedAt is null && (includeUnavailable || (gift.IsVisible && gift.IsAvailable(Context.ServerTime)));

    GiftData Add(GiftSessionData data, IReadOnlyList<string>? subgifts = null)
    {
        var gift = new GiftData(data, Context.Definitions.Get<GiftTypeDefinition>(data.Type), subgifts ?? []);
        _gifts[gift.Id] = gift;
        if (gift.Type == GiftCategory.Reengagement && Context.Environment.Client is not null) ReengagementCode.RemoveCode(gift.Id);
        return gift;
    }

    void Group()
    {
        var groups = _gifts.Values
            .Where(gift => gift.Definition.IsGroupable && gift.ClaimedAt is null && gift.IsAvailable(Context.ServerTime))
            .GroupBy(gift => gift.Definition.GroupedAsType).ToArray();
        foreach (var group in groups)
        {
            foreach (var gift in group) gift.IsVisible = false;
            Add(new GiftSessionData
            {
                Id = Guid.NewGuid().ToString(),
                Type = group.Key,
                Reward = new Reward([.. group.Select(gift => gift.Reward)]),
                AvailableFrom = group.Max(gift => gift.AvailableFrom),
                AvailableTo = group.Min(gift => gift.AvailableTo)
            }, [.. group.Select(gift => gift.Id)]);
        }
    }
}

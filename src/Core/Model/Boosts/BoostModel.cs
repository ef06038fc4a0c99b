namespace Hollowmere.Models.Boosts;

/// <summary>The player's boosts. Expired ones have no effect and are removed at the next refresh.</summary>
[Model("boosts")]
public sealed class BoostModel : ModelBase<BoostsSessionData>, IBoostModel
{
    static readonly List<BoostData> None = [];

    readonly ListDictionary<string, BoostData> _data = new();

    public string? MarketId { get; private set; }

    protected override void Init(BoostsSessionData? initialData)
    {
        if (initialData is null) return;

        MarketId = initialData.MarketId;
        foreach (var boost in initialData.Boosts)
            if (Context.Definitions.Find<BoostDefinition>(boost.DefinitionId) is { } definition)
                _data.Add(definition.Category, new BoostData(definition, boost.StartsAt, boost.ExpiresAt));
    }

    public override BoostsSessionData Export() => new()
    {
        MarketId = MarketId,
        Boosts = [.. _data.SelectMany(entry => entry.Value).OrderBy(boost => boost.Id).Select(Export)],
    };

    public void GetBoosts(List<BoostData> result, Predicate<BoostData>? predicate)
    {
        foreach (var (_, boosts) in _data)
            foreach (var boost in boosts)
                if (predicate?.Invoke(boost) ?? true) result.Add(boost);
    }

    public BoostData? Get(int id) => Context.Definitions.Find<BoostDefinition>(id) is { } definition ? Get(definition) : null;

    public bool IsBoosted(string category, int affectedId, DateTime time)
    {
        foreach (var boost in BoostsOf(category))
            if (boost.IsValid(affectedId, time)) return true;
        return false;
    }

    public decimal GetMultiplier(string category, int affectedId, DateTime time)
    {
        Calculate(category, affectedId, time, out var multiplier, out _);
        return multiplier;
    }

    public decimal GetSum(string category, int affectedId, DateTime time)
    {
        Calculate(category, affectedId, time, out _, out var sum);
        return sum;
    }

    public void Calculate(string category, int affectedId, DateTime time, out decimal multiplier, out decimal sum)
    {
        (multiplier, sum) = (1, 0);
        foreach (var boost in BoostsOf(category))
        {
            if (!boost.IsValid(affectedId, time)) continue;
            if (boost.Definition.Operation == Operation.Addition) sum += boost.Definition.Value;
            if (boost.Definition.Operation == Operation.Multiplication) multiplier += boost.Definition.Value - 1;
        }
    }

    /// <summary>Starts a boost, or extends the one that the player already has.</summary>
    /// <param name="definitionId">The id of the boost. If it is unknown, nothing changes.</param>
    /// <param name="duration">In seconds; negative for an endless boost.</param>
    public void Add(int definitionId, int duration)
    {
        if (Context.Definitions.Find<BoostDefinition>(definitionId) is not { } definition) return;

        Context.Get<TicketModel>().ChangeBoosts(() => Start(definition, duration, Context.ServerTime.TruncateToSeconds()));
        TriggerEventAsync(new BoostEvents.OnBoostStarted(definitionId, TimeSpan.FromSeconds(duration)));
        TriggerEventAsync(new BoostEvents.OnBoostCategoryChanged(definition.Category));
    }

    /// <summary>Removes what has expired.</summary>
    public void Refresh(DateTime time)
    {
        foreach (var (category, boosts) in _data)
        {
            foreach (var boost in boosts)
                if (boost.HasExpired(time)) TriggerEventAsync(new BoostEvents.OnBoostExpired(boost.Id));
            if (boosts.RemoveAll(boost => boost.HasExpired(time)) > 0)
                TriggerEventAsync(new BoostEvents.OnBoostCategoryChanged(category));
        }
    }

    public void UpdateMarket(string? marketId) => MarketId = marketId;

    /// <summary>Starts or extends a boost.</summary>
    /// <param name="now">In whole seconds like the server's time, so that the boost runs equally long on both sides.</param>
    void Start(BoostDefinition definition, int duration, DateTime now)
    {
        var boost = Get(definition);
        if (boost is null) _data.Add(definition.Category, boost = new BoostData(definition, now, now));

        if (boost.HasExpired(now)) boost.ExpiresAt = now;                // the boost has expired, but was not removed yet
        boost.StartsAt = now;
        boost.ExpiresAt = duration < 0 ? DateTime.MaxValue : Later(boost.ExpiresAt, TimeSpan.FromSeconds(duration));
    }

    BoostData? Get(BoostDefinition definition) => BoostsOf(definition.Category).Find(boost => boost.Id == definition.Id);

    List<BoostData> BoostsOf(string category) => _data.TryGetValue(category, out var boosts) ? boosts : None;

    static BoostSessionData Export(BoostData boost) =>
        new() { DefinitionId = boost.Id, StartsAt = boost.StartsAt, ExpiresAt = boost.ExpiresAt };

    /// <summary>Adds a time span. An endless boost stays endless.</summary>
    static DateTime Later(DateTime time, TimeSpan span) => DateTime.MaxValue - time > span ? time + span : DateTime.MaxValue;
}

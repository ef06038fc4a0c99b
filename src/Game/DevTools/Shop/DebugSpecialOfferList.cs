namespace Hollowmere.DevTools;

/// <summary>The special offers of the tables that match the search, by their ids. The first one is selected.</summary>
public sealed class DebugSpecialOfferListBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DynamicVirtualLayout<SpecialOfferData> _layout = new();
    [Wire] DebugSpecialOfferFilterBehaviour _filter = null!;

    List<SpecialOfferData> _allOffers = [];

    public void Init()
    {
        var expiresAt = Context.ServerTime.AddDays(1);
        string store = Context.GameModel.Environment.ClientStore;
        _allOffers = Context.Definitions.Get<OfferSpecialDefinition>()!.ConvertAll(offer =>
            new SpecialOfferData(SpecialOfferFakes.CreateSessionData(offer, expiresAt), Context.Definitions, store));
        _layout.Init(Context.Pool, SpecialOfferIdComparer.Comparer, SpecialOfferIdEqualityComparer.Comparer);
        _filter.Init(OnFilterChanged);
    }

    void OnFilterChanged()
    {
        _layout.Set(_allOffers.Where(_filter.IsMatch));
        if (_layout.Count > 0) TriggerEventAsync(new DebugEvents.OnSpecialOfferSelected(_layout[0]));
    }
}

public sealed class DebugSpecialOfferButtonBehaviour : OrvelKestraBehavior<PresentationContext>, IVirtualLayoutElement<SpecialOfferData>
{
    [Wire] ButtonBehaviour _button = null!;

    public Component Component => this;

    public bool IsHandled(SpecialOfferData data) => true;

    public void Init(SpecialOfferData data) =>
        _button.Init(() => TriggerEventAsync(new DebugEvents.OnSpecialOfferSelected(data)))
            .SetContent($"{data.Definition.Id} {data.Definition.NameLocaKey.Translate()}");
}

/// <summary>
/// Filters the offers while the tester types. A number finds the offer with this id, any other text the offers whose name or shop element
/// contains it.
/// </summary>
public sealed class DebugSpecialOfferFilterBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TextField _searchInput = null!;
    [Wire] Button _clearButton = null!;

    Action? _onFilterChangedCallback;
    string? _term;

    public void Init(Action onFilterChanged)
    {
        (_onFilterChangedCallback, _term) = (onFilterChanged, null);
        _clearButton.SetOnClickListener(() => _searchInput.Value = "");
    }

    public bool IsMatch(SpecialOfferData offer) => int.TryParse(_term, CultureInfo.InvariantCulture, out int id)
        ? offer.Definition.Id == id
        : $"{offer.Definition.NameLocaKey.Translate()} {offer.Definition.ShopElement}".Contains(_term ?? "", StringComparison.OrdinalIgnoreCase);

    protected override void EveryFrame()
    {
        if (_onFilterChangedCallback == null || _term == _searchInput.Value) return;
        _term = _searchInput.Value;
        _onFilterChangedCallback();
    }
}

/// <summary>Orders offers by their ids.</summary>
public sealed class SpecialOfferIdComparer : IComparer<SpecialOfferData>
{
    public static readonly SpecialOfferIdComparer Comparer = new();

    public int Compare(SpecialOfferData? x, SpecialOfferData? y) =>
        (x?.Definition.Id ?? int.MaxValue).CompareTo(y?.Definition.Id ?? int.MaxValue);
}

/// <summary>Treats offers with the same id as one.</summary>
public sealed class SpecialOfferIdEqualityComparer : IEqualityComparer<SpecialOfferData>
{
    public static readonly SpecialOfferIdEqualityComparer Comparer = new();

    public bool Equals(SpecialOfferData? x, SpecialOfferData? y) => x?.Definition.Id == y?.Definition.Id;
    public int GetHashCode(SpecialOfferData offer) => offer.Definition.Id;
}

/// <summary>Creates special offers of which nothing has been bought, so that testers can look at them.</summary>
public static class SpecialOfferFakes
{
    public static SpecialOfferSessionData CreateSessionData(OfferSpecialDefinition definition, DateTime expiresAt) => new()
    {
        DefinitionId = definition.Id,
        ExpiresAt = expiresAt,
        SpecialOfferPacks = [.. definition.OfferSpecialPackIds.Select(CreatePackData)],
    };

    public static SpecialOfferPackSessionData CreatePackData(int definitionId) => new(definitionId, 0);
}

namespace Hollowmere.Ui;

/// <param name="Filter">To begin with.</param>
/// <param name="OnFilterChanged">Hears every change at once.</param>
[PopupData(PopupIds.TrainFilter)]
public readonly record struct TrainFilterParameters(TrainFilter Filter, Action<TrainFilter>? OnFilterChanged);

/// <summary>Chooses which trains are listed.</summary>
public sealed class TrainFilterPopup : MerrowPopup<TrainFilterParameters>
{
    [Wire] ToggleBehaviour _togglePrefab = null!;
    [Wire] UiRect _rarityParent = null!;
    [Wire] UiRect _eraParent = null!;
    [Wire] ToggleBehaviour _eventToggle = null!;
    [Wire] ToggleBehaviour _guildToggle = null!;
    [Wire] ToggleBehaviour _duplicateToggle = null!;

    TrainFilter _filter;

    protected override void Init()
    {
        _filter = Parameters.Filter;
        Context.Pool.ReturnChildren(_togglePrefab, _rarityParent);
        Context.Pool.ReturnChildren(_togglePrefab, _eraParent);
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
            InitToggle(Add(_rarityParent), rarity.NameLocaKey, _filter.Rarity, rarity.Id, bit => _filter.Rarity ^= bit);
        foreach (var era in Context.Definitions.Get<EraDefinition>() ?? [])
            InitToggle(Add(_eraParent), era.NameLocaKey, _filter.Era, era.Id, bit => _filter.Era ^= bit);
        InitToggle(_eventToggle, "filter.events", _filter.ContentCategory, ContentCategory.Event, bit => _filter.ContentCategory ^= bit);
        InitToggle(_guildToggle, "filter.guild", _filter.ContentCategory, ContentCategory.Guild, bit => _filter.ContentCategory ^= bit);
        InitToggle(
            _duplicateToggle, "filter.spares", _filter.DuplicateOnly ? 1 : 0, 0, _ => _filter.DuplicateOnly = !_filter.DuplicateOnly);
    }

    ToggleBehaviour Add(UiRect parent) => Context.Pool.Retrieve(_togglePrefab, parent)!;

    void InitToggle(ToggleBehaviour toggle, string? locaKey, int mask, int id, Action<int> flip) =>
        toggle.Init((mask & (1 << id)) != 0, (locaKey ?? "").Translate(), _ =>
        {
            flip(1 << id);
            Parameters.OnFilterChanged?.Invoke(_filter);
        });
}

namespace Hollowmere.DevTools;

/// <summary>Chooses which engines and wagons are listed. A kind of which nothing is ticked lets all pass.</summary>
public sealed class TurntableDebugTrainFilterBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const int EventRegion = 1000;

    [Wire] TextField _searchInput = null!;
    [Wire] Button _clearButton = null!;
    [Wire] ToggleBehaviour _togglePrefab = null!, _iconTogglePrefab = null!;
    [Wire] UiRect _rarityParent = null!, _eraParent = null!, _otherParent = null!;

    readonly HashSet<int> _selectedRarities = [], _selectedEras = [];
    readonly HashSet<bool> _isEvent = [], _isPartOfSet = [];

    public void Init(Action onFilterChanged)
    {
        _searchInput.Value = "";
        _searchInput.SetOnChangedListener(_ => onFilterChanged());
        _clearButton.SetOnClickListener(() => Init(onFilterChanged));
        Context.Pool.ReturnChildren(_iconTogglePrefab, _rarityParent);
        Context.Pool.ReturnChildren(_iconTogglePrefab, _eraParent);
        Context.Pool.ReturnChildren(_togglePrefab, _otherParent);
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
            Add(_iconTogglePrefab, _rarityParent, "", _selectedRarities, rarity.Id).SetIcon(rarity.SpriteId!);
        foreach (var era in Context.Definitions.Get<EraDefinition>() ?? [])
            Add(_iconTogglePrefab, _eraParent, "", _selectedEras, era.Id).SetIcon(era.SpriteId);
        Add(_togglePrefab, _otherParent, "Regular", _isEvent, false);
        Add(_togglePrefab, _otherParent, "Event", _isEvent, true);
        Add(_togglePrefab, _otherParent, "Set", _isPartOfSet, true);
        Add(_togglePrefab, _otherParent, "No set", _isPartOfSet, false);
        onFilterChanged();

        ToggleBehaviour Add<T>(ToggleBehaviour prefab, UiRect parent, string name, HashSet<T> ticked, T value)
        {
            ticked.Clear();
            var toggle = Context.Pool.Retrieve(prefab, parent)!;
            toggle.Init(isOn: false, name, isOn =>
            {
                if (isOn) ticked.Add(value);
                else ticked.Remove(value);
                onFilterChanged();
            });
            return toggle;
        }
    }

    public void Filter(IEnumerable<TurntableUIDebugTrainButtonBehaviour> buttons)
    {
        int id = _searchInput.Value.TryParseInt(out int number) ? number : 0;
        foreach (var button in buttons) button.SetActive(id != 0 ? button.Id == id : IsWanted(button));
    }

    bool IsWanted(TurntableUIDebugTrainButtonBehaviour one) =>
        one.SearchTerm.Contains(_searchInput.Value, StringComparison.OrdinalIgnoreCase)
        && Passes(_selectedRarities, one.Rarity) && Passes(_selectedEras, one.Era)
        && Passes(_isEvent, one.Region == EventRegion) && Passes(_isPartOfSet, one.IsPartOfSet);

    static bool Passes<T>(HashSet<T> ticked, T value) => ticked.Count == 0 || ticked.Contains(value);
}

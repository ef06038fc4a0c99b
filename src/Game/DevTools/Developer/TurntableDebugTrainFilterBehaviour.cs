namespace Hollowmere.DevTools;

/// <summary>Chooses which engines and wagons are listed. A kind of which nothing is ticked lets all pass.</summary>
public sealed class TurntableDebugTrainFilterBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Flags]
    public enum Region { None, Regular, Event }

    [Flags]
    public enum TrainSet { None, PartOfSet, NotPartOfSet }

    const int EventRegion = 1000;

    [Wire] TextField _searchInput = null!;
    [Wire] Button _clearButton = null!;
    [Wire] ToggleBehaviour _togglePrefab = null!, _iconTogglePrefab = null!;
    [Wire] UiRect _rarityParent = null!, _eraParent = null!, _otherParent = null!;

    readonly HashSet<int> _selectedRarities = [], _selectedEras = [];
    Region _region;
    TrainSet _trainSet;
    Action _onFilterChanged = null!;

    public void Init(Action onFilterChanged)
    {
        (_onFilterChanged, _region, _trainSet) = (onFilterChanged, Region.None, TrainSet.None);
        _selectedRarities.Clear();
        _selectedEras.Clear();
        _searchInput.Value = "";
        _searchInput.SetOnChangedListener(_ => onFilterChanged());
        _clearButton.SetOnClickListener(() => Init(onFilterChanged));
        Context.Pool.ReturnChildren(_iconTogglePrefab, _rarityParent);
        Context.Pool.ReturnChildren(_iconTogglePrefab, _eraParent);
        Context.Pool.ReturnChildren(_togglePrefab, _otherParent);
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
            Add(_iconTogglePrefab, _rarityParent, "", isOn => Tick(_selectedRarities, rarity.Id, isOn)).SetIcon(rarity.SpriteId!);
        foreach (var era in Context.Definitions.Get<EraDefinition>() ?? [])
            Add(_iconTogglePrefab, _eraParent, "", isOn => Tick(_selectedEras, era.Id, isOn)).SetIcon(era.SpriteId);
        Add(_togglePrefab, _otherParent, "Regular", _ => _region ^= Region.Regular);
        Add(_togglePrefab, _otherParent, "Event", _ => _region ^= Region.Event);
        Add(_togglePrefab, _otherParent, "Set", _ => _trainSet ^= TrainSet.PartOfSet);
        Add(_togglePrefab, _otherParent, "No set", _ => _trainSet ^= TrainSet.NotPartOfSet);
        onFilterChanged();
    }

    public void Filter(IEnumerable<TurntableUIDebugTrainButtonBehaviour> buttons)
    {
        int id = _searchInput.Value.TryParseInt(out int number) ? number : 0;
        foreach (var button in buttons) button.SetActive(id != 0 ? button.Id == id : IsWanted(button));
    }

    ToggleBehaviour Add(ToggleBehaviour prefab, UiRect parent, string name, Action<bool> change)
    {
        var toggle = Context.Pool.Retrieve(prefab, parent)!;
        toggle.Init(isOn: false, name, isOn =>
        {
            change(isOn);
            _onFilterChanged();
        });
        return toggle;
    }

    static void Tick(HashSet<int> ticked, int id, bool isOn)
    {
        if (isOn) ticked.Add(id);
        else ticked.Remove(id);
    }

    bool IsWanted(TurntableUIDebugTrainButtonBehaviour one) =>
        one.SearchTerm.Contains(_searchInput.Value, StringComparison.OrdinalIgnoreCase)
        && (_selectedRarities.Count == 0 || _selectedRarities.Contains(one.Rarity))
        && (_selectedEras.Count == 0 || _selectedEras.Contains(one.Era))
        && (_region == Region.None || _region.HasFlag(one.Region == EventRegion ? Region.Event : Region.Regular))
        && (_trainSet == TrainSet.None || _trainSet.HasFlag(one.IsPartOfSet ? TrainSet.PartOfSet : TrainSet.NotPartOfSet));
}

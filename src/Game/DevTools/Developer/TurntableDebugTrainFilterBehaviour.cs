/*
 * Hides or shows the rows of a vehicle list according to a search text and four kinds of toggles.
 * Init has to come first: it stores the owner's callback, builds the toggles and resets them. Each
 * change updates the state here and then calls the callback, through which the owner passes its
 * rows back to Filter. The state lives in the fields, not in the toggles, so both have to be reset
 * together.
 */
namespace Hollowmere.DevTools;

/// <summary>
/// Chooses which engines and wagons are listed. Toggles of one kind, such as the eras, only filter once at least one of them is on.
/// </summary>
public sealed class TurntableDebugTrainFilterBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// The values are 0, 1 and 2, so both choices together make 3. A further member would need an
    /// explicit 4, since it would get 3 by default.
    /// </summary>
    [Flags]
    public enum Region { None, Regular, Event }

    [Flags]
    public enum TrainSet { None, PartOfSet, NotPartOfSet }

    /// <summary>
    /// A vehicle with this region counts as Event and any other as Regular, including wagons, whose
    /// rows have region -1.
    /// </summary>
    const int EventRegion = 1000;

    [Wire] TextField _searchInput = null!;
    [Wire] Button _clearButton = null!;
    [Wire] ToggleBehaviour _togglePrefab = null!;
    [Wire] TrainRarityFilterToggle _rarityPrefab = null!;
    [Wire] TrainEraFilterToggle _eraPrefab = null!;
    [Wire] UiRect _rarityParent = null!, _eraParent = null!, _otherParent = null!;

    readonly HashSet<int> _selectedRarities = [], _selectedEras = [];
    readonly List<IconFilterToggle> _iconToggles = [];
    Region _region;
    TrainSet _trainSet;
    Action _onFilterChanged = null!;

    public void Init(Action onFilterChanged)
    {
        // Has to be set before the reset at the end of this method, which calls it.
        _onFilterChanged = onFilterChanged;
        _searchInput.SetOnChangedListener(_ => onFilterChanged());
        _clearButton.SetOnClickListener(OnClearClicked);
        Context.Pool.ReturnChildren(_rarityPrefab, _rarityParent);
        Context.Pool.ReturnChildren(_eraPrefab, _eraParent);
        _iconToggles.Clear();
        foreach (var rarity in Context.Definitions.Get<RarityDefinition>() ?? [])
            Add(_rarityPrefab, _rarityParent).Init(rarity, isOn => Tick(_selectedRarities, rarity.Id, isOn));
        foreach (var era in Context.Definitions.Get<EraDefinition>() ?? [])
            Add(_eraPrefab, _eraParent).Init(era, isOn => Tick(_selectedEras, era.Id, isOn));
        OnClearClicked();
    }

    public void Filter(IEnumerable<TurntableUIDebugTrainButtonBehaviour> buttons)
    {
        // A number other than 0 overrides the toggles: "12" leaves just the rows with id 12. Text
        // that is no number, or 0, is searched for in the names instead.
        int id = _searchInput.Value.TryParseInt(out int number) ? number : 0;
        foreach (var button in buttons) button.SetActive(id != 0 ? button.Id == id : IsWanted(button));
    }

    void OnClearClicked()
    {
        (_region, _trainSet, _searchInput.Value) = (Region.None, TrainSet.None, "");
        // Clearing the icon toggles does not call their listeners, so the sets have to be emptied
        // here.
        _selectedRarities.Clear();
        _selectedEras.Clear();
        _iconToggles.ForEach(static toggle => toggle.Clear());
        Context.Pool.ReturnChildren(_togglePrefab, _otherParent);
        // Each click flips one bit: None becomes Regular, and a second click makes it None again.
        // This stays in step with the toggle only because both start as off.
        Add("Regular", () => _region ^= Region.Regular);
        Add("Event", () => _region ^= Region.Event);
        Add("Set", () => _trainSet ^= TrainSet.PartOfSet);
        Add("No set", () => _trainSet ^= TrainSet.NotPartOfSet);
        _onFilterChanged();
    }

    T Add<T>(T prefab, UiRect parent) where T : IconFilterToggle
    {
        var toggle = Context.Pool.Retrieve(prefab, parent)!;
        _iconToggles.Add(toggle);
        return toggle;
    }

    void Add(string name, Action flip) => Context.Pool.Retrieve(_togglePrefab, _otherParent)!.Init(isOn: false, name, _ =>
    {
        flip();
        _onFilterChanged();
    });

    void Tick(HashSet<int> ticked, int id, bool isOn)
    {
        if (isOn) ticked.Add(id);
        else ticked.Remove(id);
        _onFilterChanged();
    }

    /// <summary>
    /// All kinds must agree, while within a kind one match is enough. With rarities 2 and 3 ticked,
    /// an engine of rarity 3 passes, but a wagon, whose rarity is 0, does not. Regular and Event
    /// together let through the same rows as neither.
    /// </summary>
    bool IsWanted(TurntableUIDebugTrainButtonBehaviour one) =>
        one.SearchTerm.Contains(_searchInput.Value, StringComparison.OrdinalIgnoreCase)
        && (_selectedRarities.Count == 0 || _selectedRarities.Contains(one.Rarity))
        && (_selectedEras.Count == 0 || _selectedEras.Contains(one.Era))
        && (_region == Region.None || _region.HasFlag(one.Region == EventRegion ? Region.Event : Region.Regular))
        && (_trainSet == TrainSet.None || _trainSet.HasFlag(one.IsPartOfSet ? TrainSet.PartOfSet : TrainSet.NotPartOfSet));
}

/*
 * Holds the selection as a set of indexes into the sorted names; the buttons are just a filtered
 * view of it, so a search rebuilds them without changing what is selected. Clicks and the repeat
 * buttons change the state and then call the callback, while Select, Deselect and SetRepeatCount
 * leave that to their caller. Init has to come first, as it supplies the names and the callback.
 */
namespace Hollowmere.DevTools;

/// <summary>
/// Lets a developer choose one vehicle, or several, from those whose names contain the search text. Several can be repeated as a group.
/// </summary>
public sealed class TestVehiclePicker : OrvelKestraBehavior<PresentationContext>
{
    const int MostRepeats = 20;

    readonly HashSet<int> _selectedVehicles = [];
    readonly List<TestSceneButtonBehaviour> _buttons = [];

    [Wire] bool _allowMultipleAssets;
    [Wire] TextField _vehicleSearch = null!;
    [Wire] UiRect _vehicleList = null!;
    [Wire] TestSceneButtonBehaviour _selectionButtonPrefab = null!;
    [Wire] Text? _repeatCountLabel;
    [Wire] Button? _countIncrement, _countDecrement, _clearVehicles;
    [Wire] Color _activeColor = Color.White;

    Action _onChange = null!;

    /// <summary>The names of all vehicles. The other members refer to a vehicle by its index in this list.</summary>
    public IReadOnlyList<string> VehicleAssets { get; private set; } = [];

    public IReadOnlyCollection<int> SelectedVehicles => _selectedVehicles;
    /// <summary>
    /// With nothing selected this is 0, so the first name in the order counts as chosen although no
    /// button is coloured.
    /// </summary>
    public int SingleSelectedVehicle => _selectedVehicles.FirstOrDefault();
    public int RepeatCount { get; private set; } = 1;

    public void Init(IEnumerable<string> vehicles, Action onChange)
    {
        _onChange = onChange;
        VehicleAssets = [.. vehicles.Distinct().Order(StringComparer.Ordinal)];
        // Indexes from an earlier list could now stand for other names.
        _selectedVehicles.Clear();
        _vehicleSearch.SetOnChangedListener(FillVehicleList);
        _countIncrement?.SetOnClickListener(IncreaseRepeatCount);
        _countDecrement?.SetOnClickListener(DecreaseRepeatCount);
        _clearVehicles?.SetOnClickListener(ClearVehicles);
        SetRepeatCount(1);
        FillVehicleList("");
    }

    public void Select(int index)
    {
        if (!_allowMultipleAssets) _selectedVehicles.Clear();
        _selectedVehicles.Add(index);
        UpdateVehicleButtons();
    }

    /// <summary>
    /// Adds to the selection even where only one vehicle is allowed, so a caller that wants to
    /// replace it clears it first, as TestConvoyPicker.Show does.
    /// </summary>
    public void Select(IEnumerable<int> indexes)
    {
        _selectedVehicles.UnionWith(indexes);
        UpdateVehicleButtons();
    }

    public void Deselect(int index)
    {
        _selectedVehicles.Remove(index);
        UpdateVehicleButtons();
    }

    public void IncreaseRepeatCount() => Repeat(RepeatCount + 1);
    public void DecreaseRepeatCount() => Repeat(RepeatCount - 1);

    public void ClearVehicles()
    {
        _selectedVehicles.Clear();
        UpdateVehicleButtons();
        _onChange();
    }

    /// <summary>
    /// 25 becomes 20 and -1 becomes 0. Zero leaves a train without wagons; a negative count would
    /// make Enumerable.Repeat throw in TestComposition.AllWagons.
    /// </summary>
    public void SetRepeatCount(int count)
    {
        RepeatCount = Math.Clamp(count, 0, MostRepeats);
        if (_repeatCountLabel != null) _repeatCountLabel.Value = $"Repeat {RepeatCount}x";
    }

    void Repeat(int count)
    {
        SetRepeatCount(count);
        _onChange();
    }

    void FillVehicleList(string filter)
    {
        Context.Pool.ReturnChildren(_selectionButtonPrefab, _vehicleList);
        _buttons.Clear();
        for (int i = 0; i < VehicleAssets.Count; i++)
        {
            // The click handler needs its own copy, because all handlers would share i and see its
            // final value.
            int index = i;
            // An empty filter is contained in every name and so shows them all.
            if (!VehicleAssets[i].Contains(filter.Trim(), StringComparison.OrdinalIgnoreCase)) continue;
            _buttons.Add(Context.Pool.Retrieve(_selectionButtonPrefab, _vehicleList)!);
            _buttons[^1].Init(VehicleAssets[i], () => Toggle(index), _activeColor, index);
        }
        // Init leaves each button unselected, so the colours have to be restored from the set.
        UpdateVehicleButtons();
    }

    void Toggle(int index)
    {
        // Where only one vehicle is allowed, a click on the selected one keeps it, so a choice
        // can't be undone by clicking.
        if (_allowMultipleAssets && _selectedVehicles.Contains(index)) Deselect(index);
        else Select(index);
        _onChange();
    }

    void UpdateVehicleButtons()
    {
        // Under a filter a button's place in the list differs from its vehicle's index, so the
        // button's own index is used.
        foreach (var button in _buttons) button.Select(_selectedVehicles.Contains(button.Index));
    }
}

namespace Hollowmere.DevTools;

/// <summary>Lets a developer choose one vehicle, or several, from those whose names contain the search text.</summary>
public sealed class TestVehiclePicker : OrvelKestraBehavior<PresentationContext>
{
    [Wire] bool _allowMultipleAssets;
    [Wire] TextField _vehicleSearch = null!;
    [Wire] UiRect _vehicleList = null!;
    [Wire] ToggleBehaviour _selectionButtonPrefab = null!;

    readonly List<string> _selectedVehicles = [];
    List<string> _vehicleAssets = [];
    Action _onChange = null!;

    public IReadOnlyList<string> SelectedVehicles => _selectedVehicles;

    public void Init(IEnumerable<string> vehicles, IEnumerable<string> selected, Action onChange)
    {
        _onChange = onChange;
        _vehicleAssets = [.. vehicles.Distinct().Order(StringComparer.Ordinal)];
        _selectedVehicles.Clear();
        _selectedVehicles.AddRange(selected.Intersect(_vehicleAssets));
        _vehicleSearch.SetOnChangedListener(_ => FillVehicleList());
        FillVehicleList();
    }

    public void Clear()
    {
        _selectedVehicles.Clear();
        FillVehicleList();
    }

    public void Deselect(string name)
    {
        _selectedVehicles.Remove(name);
        ScheduleOnNextTick(FillVehicleList);
    }

    /// <summary>Lists the vehicles that match the search, with the selected ones first.</summary>
    void FillVehicleList()
    {
        Context.Pool.ReturnChildren(_selectionButtonPrefab, _vehicleList);
        var found = _vehicleAssets.Where(name => name.Contains(_vehicleSearch.Value.Trim(), StringComparison.OrdinalIgnoreCase));
        foreach (string name in found.OrderByDescending(_selectedVehicles.Contains))
            Context.Pool.Retrieve(_selectionButtonPrefab, _vehicleList)!
                .Init(_selectedVehicles.Contains(name), name, isOn => Select(name, isOn));
        _onChange();
    }

    void Select(string name, bool isOn)
    {
        if (!_allowMultipleAssets) _selectedVehicles.Clear();
        if (isOn || !_allowMultipleAssets) _selectedVehicles.Add(name);
        else _selectedVehicles.Remove(name);
        ScheduleOnNextTick(FillVehicleList);
    }
}

namespace Hollowmere.Ui;

/// <param name="Selection">The value of the entry that was clicked.</param>
public readonly record struct OnDropdownSelectionChanged(string Id, int Selection) : IEvent;

/// <summary>The list of a dropdown, which other popups can contain, too. It raises an event for every click on an entry.</summary>
public sealed class DropdownView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _header = null!;
    [Wire] Column _buttonsParent = null!;
    [Wire] DropdownElementBehaviour _compactButtonPrefab = null!, _extendedButtonPrefab = null!;

    /// <summary>The frame, whose height depends on the number of entries.</summary>
    [Wire] UiRect _frame = null!;

    /// <summary>The height of the frame without any entry, and its maximum height.</summary>
    [Wire] float _emptyHeight, _greatestHeight;

    DropdownParameters? _shown;

    public void Init(DropdownParameters parameters)
    {
        Clear();
        (_shown, _header.Value) = (parameters, parameters.Header);
        var prefab = parameters.Style == DropdownStyle.Extended ? _extendedButtonPrefab : _compactButtonPrefab;
        foreach (var value in parameters.Values)
            Context.Pool.Retrieve(prefab, _buttonsParent.Transform)!.Init(parameters.Id, value, value.Value == parameters.DefaultSelection);
        int count = parameters.Values.Count;
        float list = count == 0
            ? 0
            : _buttonsParent.Pad.Vertical + count * (prefab.Object.Rect!.SizeDelta.Y + _buttonsParent.Gap) - _buttonsParent.Gap;
        _frame.SizeDelta = _frame.SizeDelta with { Y = MathF.Min(_emptyHeight + list, _greatestHeight) };
        RegisterEvent<OnDropdownSelectionChanged>(OnSelectionChanged);
    }

    public void StopListening() => UnregisterEvent<OnDropdownSelectionChanged>(OnSelectionChanged);

    public void Clear()
    {
        StopListening();
        Context.Pool.ReturnChildren(_compactButtonPrefab, _buttonsParent.Transform);
        Context.Pool.ReturnChildren(_extendedButtonPrefab, _buttonsParent.Transform);
    }

    void OnSelectionChanged(OnDropdownSelectionChanged e)
    {
        if (e.Id == _shown?.Id) _shown.OnConfirmed?.Invoke(e.Selection);
    }
}

/// <summary>An entry of a list. It listens to the clicks on all entries of the list, to show whether it is the selected one.</summary>
public sealed class DropdownElementBehaviour : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    [Wire] Text _title = null!;
    [Wire] Text? _description;
    [Wire] Color _defaultColor, _selectedColor;
    [Wire] SceneObject? _selectedIndicator;
    [Wire] Button _button = null!;

    string _id = "";
    int _value;

    public void Init(string id, DropdownValue value, bool isSelected)
    {
        (_id, _value, _title.Value) = (id, value.Value, value.Title);
        _description?.Value = value.Description ?? "";
        UpdateVisuals(isSelected);
        _button.SetOnClickListener(() => TriggerEventAsync(new OnDropdownSelectionChanged(id, value.Value)));
        RegisterEvent<OnDropdownSelectionChanged>(OnSelectionChanged);
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool() => _button.RemoveOnClickListener();

    void OnSelectionChanged(OnDropdownSelectionChanged e)
    {
        if (e.Id == _id) UpdateVisuals(e.Selection == _value);
    }

    void UpdateVisuals(bool selected)
    {
        _title.Color = selected ? _selectedColor : _defaultColor;
        _description?.Color = _title.Color;
        _selectedIndicator?.Active = selected;
    }
}

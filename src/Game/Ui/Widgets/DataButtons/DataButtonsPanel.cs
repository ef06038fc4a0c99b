namespace Hollowmere.Ui;

/// <summary>A row of buttons, one for each value. The button of the selected value is highlighted.</summary>
public sealed class DataButtonsPanel<T>
{
    readonly List<(DataButton Button, T Data)> _buttonData = [];

    [Wire] UiRect _buttonsParent = null!;
    [Wire] DataButton _buttonPrefab = null!;
    [Wire] LayoutSizeFitter? _sizeFitter;

    Action<T>? _onSelected;
    PresentationContext? _context;

    /// <summary>The selected value. There need not be a button for it.</summary>
    public T? Selected { get; private set; }

    /// <summary>Creates the buttons and selects a value. The listener is called for clicks, but not for this selection.</summary>
    public void Init(IEnumerable<T> data, T selected, PresentationContext context, Action<T>? onSelected)
    {
        (_context, _onSelected) = (context, onSelected);
        Clear();
        foreach (var value in data) Add(value);
        _sizeFitter?.RecalculateSize();
        Select(selected, notify: false);
    }

    public void Clear()
    {
        Selected = default;
        _buttonData.Clear();
        _context?.Pool.ReturnChildren(_buttonPrefab, _buttonsParent);
    }

    public void Select(T data, bool notify = true)
    {
        Selected = data;
        foreach (var (button, value) in _buttonData) button.SetSelected(EqualityComparer<T>.Default.Equals(value, data));
        if (notify) _onSelected?.Invoke(data);
    }

    void Add(T value)
    {
        var button = _context!.Pool.Retrieve(_buttonPrefab, _buttonsParent)!;
        button.Init(_ => Select(value));
        _buttonData.Add((button, value));
        foreach (var handler in button.Object.Components.OfType<IDataButtonHandler<T>>()) handler.Init(value);
    }
}

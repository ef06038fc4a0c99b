namespace Hollowmere.Ui;

/// <summary>Steps through a list by two buttons or the arrow keys. The first entry follows the last.</summary>
public abstract class Pager<T> : OrvelKestraBehavior<PresentationContext>
{
    readonly List<T> _data = [];
    int _index;

    [Wire]
    public Button PreviousButton { get; private set; } = null!;
    [Wire]
    public Button NextButton { get; private set; } = null!;

    public event Action<T>? SelectionChanged;

    public T? Selection { get; private set; }

    /// <summary>Sets the entries. <see cref="SelectionChanged"/> isn't raised for the initial selection, which the caller knows.</summary>
    public void Init(IEnumerable<T> data, T initialSelection)
    {
        _data.Clear();
        _data.AddRange(data);
        (Selection, _index) = (initialSelection, _data.IndexOf(initialSelection));
        PreviousButton.SetActive(_data.Count > 1);
        NextButton.SetActive(_data.Count > 1);
        PreviousButton.SetOnClickListener(OnPreviousClicked);
        NextButton.SetOnClickListener(OnNextClicked);
    }

    public void OnPreviousClicked() => Select(_index < 0 ? _data.Count - 1 : _index - 1);
    public void OnNextClicked() => Select(_index + 1);

    protected virtual void Select(int index)
    {
        if (_data.Count == 0) return;
        _index = (index + _data.Count) % _data.Count;
        Selection = _data[_index];
        SelectionChanged?.Invoke(Selection);
    }

    /// <summary>Whether the arrow keys turn the pages: they don't move the focus, and no other popup lies above this one.</summary>
    bool HasArrowKeys() => !Focus.ByKeys && (GetInParents<Popup>() is not { } popup || PopupManager.Instance.Peek() == popup);

    protected override void EveryFrame()
    {
        if (Keys.Pressed(Key.Right) && HasArrowKeys()) OnNextClicked();
        else if (Keys.Pressed(Key.Left) && HasArrowKeys()) OnPreviousClicked();
    }
}

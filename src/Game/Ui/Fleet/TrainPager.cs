namespace Hollowmere.Ui;

/// <summary>Steps through the trains that the depot lists. The first one follows the last.</summary>
public sealed class TrainPager : OrvelKestraBehavior<PresentationContext>
{
    readonly List<CompositeTrainData> _trains = [];

    [Wire] ButtonBehaviour _nextButton = null!;
    [Wire] ButtonBehaviour _previousButton = null!;

    Action? _onSelectionChanged;
    int _selectedIndex;

    /// <summary>Not valid when the list is empty.</summary>
    public CompositeTrainData Selected => _trains.ElementAtOrDefault(_selectedIndex);

    /// <param name="definitionId">The kind of train to begin with.</param>
    /// <param name="instanceId">The player's own train to begin with; 0 for a kind that they lack.</param>
    /// <param name="onSelectionChanged">Called when another train is selected, but not for the first one.</param>
    public void Init(int definitionId, int instanceId, Action onSelectionChanged)
    {
        _onSelectionChanged = onSelectionChanged;
        _trains.Clear();
        _trains.AddRange(Context.Trains.SortedTrains);
        _selectedIndex = _trains.FindIndex(one => one.Train?.InstanceId == instanceId);
        if (_selectedIndex < 0) _selectedIndex = Math.Max(_trains.FindIndex(one => one.DefinitionId == definitionId), 0);
        _nextButton.Init(() => ChangeSelection(1));
        _previousButton.Init(() => ChangeSelection(-1));
        SetEnabled(true);
    }

    public void RemoveSelected()
    {
        if (!Selected.IsValid) return;
        _trains.RemoveAt(_selectedIndex);
        _selectedIndex = Math.Max(Math.Min(_selectedIndex, _trains.Count - 1), 0);
        _onSelectionChanged?.Invoke();
    }

    public void SetEnabled(bool state)
    {
        foreach (var button in new[] { _nextButton, _previousButton })
        {
            button.SetActive(_trains.Count > 1);
            button.SetEnabled(state);
        }
    }

    void ChangeSelection(int delta)
    {
        _selectedIndex = (_selectedIndex + delta + _trains.Count) % _trains.Count;
        _onSelectionChanged?.Invoke();
    }
}

namespace Hollowmere.Ui;

/// <param name="DefinitionId">The kind of train to begin with.</param>
/// <param name="InstanceId">The player's own train to begin with; 0 for a kind that they lack.</param>
/// <param name="OnSelectionChanged">Called when another train is selected, but not for the first one.</param>
public readonly record struct TrainNavigationParameters(int DefinitionId, int InstanceId, Action OnSelectionChanged);

/// <summary>Steps through the trains that the depot lists. The first one follows the last.</summary>
public sealed class TrainPager : OrvelKestraBehavior<PresentationContext>
{
    readonly List<CompositeTrainData> _trains = [];

    [Wire] ButtonBehaviour _nextButton = null!;
    [Wire] ButtonBehaviour _previousButton = null!;

    Action? _onSelectionChanged;
    int _selectedIndex;

    public void Init(TrainNavigationParameters parameters)
    {
        _onSelectionChanged = parameters.OnSelectionChanged;
        _trains.Clear();
        _trains.AddRange(Context.Trains.SortedTrains);
        _selectedIndex = _trains.FindIndex(one => one.Train?.InstanceId == parameters.InstanceId);
        if (_selectedIndex < 0) _selectedIndex = FindKind(parameters.DefinitionId);
        _nextButton.Init(() => ChangeSelection(1));
        _previousButton.Init(() => ChangeSelection(-1));
        SetEnabled(true);
    }

    /// <summary>Returns the selected train. The result is not valid if the list is empty.</summary>
    public CompositeTrainData GetSelected() => _trains.ElementAtOrDefault(_selectedIndex);

    public void RemoveSelected()
    {
        if (!GetSelected().IsValid) return;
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

    int FindKind(int definitionId)
    {
        int index = _trains.FindIndex(one => one.DefinitionId == definitionId);
        if (index < 0) Log.Error($"No train found with definition id '{definitionId}'. Did you maybe forget to init regional trains?", "TrainPager");
        return Math.Max(index, 0);
    }

    void ChangeSelection(int delta)
    {
        _selectedIndex = (_selectedIndex + delta + _trains.Count) % _trains.Count;
        _onSelectionChanged?.Invoke();
    }
}

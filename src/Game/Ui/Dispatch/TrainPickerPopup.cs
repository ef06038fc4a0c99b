namespace Hollowmere.Ui;

/// <summary>Trains that are not offered.</summary>
[Flags]
public enum ForbiddenTrainOptions { None = 0, Dispatched = 1, AssignedToLogistics = 2 }

public enum SelectionState { Selectable, Selected, Unavailable }

/// <param name="Message">The translated text that tells what is to be chosen.</param>
/// <param name="Requirements">Only trains that meet them without boosts are offered.</param>
/// <param name="OnTrainsSelected">Called with the ids of the selected trains, at least one.</param>
[PopupData(PopupIds.TrainPicker)]
public sealed record TrainPickerParameters(string Message, IReadOnlyList<JobRequirementData> Requirements,
    Action<IList<int>> OnTrainsSelected)
{
    public int SelectionCount { get; init; } = 1;
    public ForbiddenTrainOptions ForbiddenOptions { get; init; }

    /// <summary>
    /// Whether the weakest trains come first. Set where a train stays for long: the player will rather give one that they can spare.
    /// </summary>
    public bool IsWeakestFirst { get; init; }

    /// <summary>Returns what a train would bring, if that is to be shown.</summary>
    public Func<TrainData, Article>? GetLoad { get; init; }

    /// <summary>The trains that are selected at first.</summary>
    public IReadOnlyList<int>? SelectedTrains { get; init; }
}

/// <summary>
/// Lets the player select trains, the strongest first unless the caller wants it otherwise. What happens to them is up to the caller.
/// </summary>
public sealed class TrainPickerPopup : MerrowPopup<TrainPickerParameters>
{
    readonly List<int> _selectedTrainIds = [];

    [Wire] LogisticsSlotRequirementsView _requirements = null!;
    [Wire] Text _warningText = null!, _countText = null!;
    [Wire] ScrollView _scrollRect = null!;
    [Wire] TrainPickerTrainView _trainPrefab = null!;
    [Wire] UiRect _noTrains = null!;
    [Wire] ButtonBehaviour _assignButton = null!;

    int MaxCount => Math.Max(1, Parameters.SelectionCount);

    /// <summary>Whether no further train can be selected.</summary>
    bool IsFull => MaxCount > 1 && _selectedTrainIds.Count == MaxCount;

    protected override void Init()
    {
        var trains = FindTrains();
        _selectedTrainIds.Clear();
        _selectedTrainIds.AddRange((Parameters.SelectedTrains ?? []).Where(id => trains.Exists(train => train.InstanceId == id)));
        _requirements.Init(Parameters.Requirements);
        _warningText.Value = Parameters.Message;
        _noTrains.SetActive(trains.Count == 0);
        _assignButton.Init(OnTrainConfirmed);
        Context.Pool.ReturnChildren(_trainPrefab, _scrollRect.Content);
        foreach (var train in trains)
            Context.Pool.Retrieve(_trainPrefab, _scrollRect.Content)!
                .Init(train, GetState(train.InstanceId), Parameters.GetLoad?.Invoke(train));
        RegisterEvent<TrainPresentationEvents.OnTrainSelected>(OnTrainSelected);
        UpdateCount();
    }

    List<TrainData> FindTrains()
    {
        var (model, forbidden) = (Context.GetModel<ITrainModel>(), Parameters.ForbiddenOptions);
        var trains = new List<TrainData>();
        model.GetTrains(trains, train =>
            TrainRequirementsEvaluator.IsMatch(Parameters.Requirements, train, useBoosts: false, Context.GameModel)
            && !(forbidden.HasFlag(ForbiddenTrainOptions.Dispatched) && !model.CanBeDispatched(train.InstanceId, Context.ServerTime))
            && !(forbidden.HasFlag(ForbiddenTrainOptions.AssignedToLogistics)
                && model.GetRoute(train.InstanceId).RouteType == RouteCategory.LogisticsTrack));
        var strongestFirst = trains.OrderBy(static train => train.ToComposite(Context));
        return [.. Parameters.IsWeakestFirst ? strongestFirst.Reverse() : strongestFirst];
    }

    void OnTrainSelected(TrainPresentationEvents.OnTrainSelected e)
    {
        if (!AddOrRemove(e.TrainId)) return;
        UpdateCount();
        TriggerEventAsync(new TrainPresentationEvents.OnTrainSelectionChanged(_selectedTrainIds, IsFull));
    }

    /// <summary>Returns whether the selection has changed. If only one train is wanted, a click on another one replaces it.</summary>
    bool AddOrRemove(int trainId)
    {
        if (MaxCount == 1) _selectedTrainIds.Clear();
        if (_selectedTrainIds.Remove(trainId)) return true;
        if (_selectedTrainIds.Count == MaxCount) return false;
        _selectedTrainIds.Add(trainId);
        return true;
    }

    void UpdateCount()
    {
        _countText.Value = MaxCount > 1 ? $"{_selectedTrainIds.Count}/{MaxCount}" : "";
        _assignButton.SetEnabled(_selectedTrainIds.Count > 0);
    }

    SelectionState GetState(int trainId) => _selectedTrainIds.Contains(trainId) ? SelectionState.Selected
        : IsFull ? SelectionState.Unavailable
        : SelectionState.Selectable;

    void OnTrainConfirmed()
    {
        Parameters.OnTrainsSelected([.. _selectedTrainIds]);
        CloseSelf();
    }
}

/// <summary>A train that can be chosen.</summary>
public sealed class TrainPickerTrainView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TrainItemView _train = null!;
    [Wire] UiRect _selectedOverlay = null!, _deselectedOverlay = null!;
    [Wire] BasicIconTextComponent _load = null!;

    int _trainId;

    public void Init(TrainData train, SelectionState state, Article? load)
    {
        _trainId = train.InstanceId;
        _load.SetActive(load != null);
        if (load is { } article)
        {
            Context.Assets.LoadArticleSprite(_load.Icon, article.Id);
            _load.Text = $"+{article.Amount:N0}";
        }
        _train.Init(new TrainItemParameters(
            train.ToComposite(Context), () => TriggerEventAsync(new TrainPresentationEvents.OnTrainSelected(_trainId)), TrainItemOptions.None));
        Show(state);
        RegisterEvent<TrainPresentationEvents.OnTrainSelectionChanged>(OnTrainSelectionChanged);
    }

    void OnTrainSelectionChanged(TrainPresentationEvents.OnTrainSelectionChanged e) => Show(
        e.TrainIds.Contains(_trainId) ? SelectionState.Selected : e.MaxSelected ? SelectionState.Unavailable : SelectionState.Selectable);

    void Show(SelectionState state)
    {
        _selectedOverlay.SetActive(state == SelectionState.Selected);
        _deselectedOverlay.SetActive(state == SelectionState.Unavailable);
    }
}

namespace Hollowmere.DevTools;

[PopupData(PopupIds.DebugTrains)]
public readonly record struct DebugTrainsParameters(Action? OnClose);

/// <summary>Puts any engine or wagon of the tables on the turntable, whether the player has it or not.</summary>
public sealed class DebugTrainsPopup : MerrowPopup<DebugTrainsParameters>
{
    [Wire] TurntableUIDebugTrainListBehaviour _trains = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        if (Context.Screens.ActiveBehaviour is not { ActiveScreen: ScreenEnum.Turntable })
            Log.Warning("This popup should be opened from ScreenNavigatorManager!");
        _trains.FillContent();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }
}

/// <summary>All engines and wagons of the tables, as far as they pass the filter.</summary>
public sealed class TurntableUIDebugTrainListBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _vehiclesParent = null!;
    [Wire] TurntableUIDebugTrainButtonBehaviour _vehicleButton = null!;
    [Wire] TurntableDebugTrainFilterBehaviour _filter = null!;

    readonly List<TurntableUIDebugTrainButtonBehaviour> _searchableButtons = [];

    public void FillContent()
    {
        Context.Pool.ReturnChildren(_vehicleButton, _vehiclesParent);
        _searchableButtons.Clear();
        AddGroup<TrainDefinition>("Locomotives", static train => train.AssetName, static (row, train) => row.Init(train));
        AddGroup<WagonDefinition>("Wagons", static wagon => wagon.AssetName, static (row, wagon) => row.Init(wagon));
        _filter.Init(OnFilterChanged);
    }

    void OnFilterChanged() => _filter.Filter(_searchableButtons);

    /// <summary>Adds all vehicles of a table below a heading. The heading stays, whatever the filter hides.</summary>
    void AddGroup<T>(string title, Func<T, string> nameOf, Func<TurntableUIDebugTrainButtonBehaviour, T, TurntableUIDebugTrainButtonBehaviour> init)
        where T : DefinitionBase, new()
    {
        Add().InitEmpty(title);
        foreach (var vehicle in (Context.Definitions.Get<T>() ?? []).OrderBy(nameOf, StringComparer.Ordinal))
            _searchableButtons.Add(init(Add(), vehicle));
    }

    TurntableUIDebugTrainButtonBehaviour Add()
    {
        var row = Context.Pool.Retrieve(_vehicleButton, _vehiclesParent)!;
        row.SetActive(true);                                             // the pool may return a row that the filter has hidden
        return row;
    }
}

/// <summary>One engine or wagon, or a heading. A click shows the vehicle, and the row stays green.</summary>
public sealed class TurntableUIDebugTrainButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    Action<TurntablePrefabBehaviour> _show = null!;

    [Wire]
    public ButtonBehaviour ShowTrainButton { get; private set; } = null!;

    public int Id { get; private set; }
    public string SearchTerm { get; private set; } = "";
    public bool IsPartOfSet { get; private set; }

    /// <summary>Only engines have a rarity, an era and a region.</summary>
    public int Rarity { get; private set; }
    public int Era { get; private set; }
    public int Region { get; private set; }

    public TurntableUIDebugTrainButtonBehaviour Init(TrainDefinition train)
    {
        (Id, Rarity, Era, Region) = (train.Id, train.RarityId, train.EraId, train.Region);
        IsPartOfSet = Context.Definitions.Find<TrainSetDefinition>(train.Id) != null;
        return Show(train.AssetName, stage => stage.SwitchToTrain(train, TurntableOptions.PlayAnimation));
    }

    public TurntableUIDebugTrainButtonBehaviour Init(WagonDefinition wagon)
    {
        (Id, Rarity, Era, Region) = (wagon.Id, 0, 0, -1);
        IsPartOfSet = Context.Definitions.Get<TrainSetDefinition>()?.Exists(set => set.WagonIds.Contains(wagon.Id)) == true;
        return Show(wagon.AssetName, stage => stage.SwitchToWagon(wagon, playAnimation: true));
    }

    public void InitEmpty(string title)
    {
        (Id, Rarity, Era, Region, IsPartOfSet, SearchTerm) = (0, 0, 0, -1, false, "");
        ShowTrainButton.Init(ButtonStyle.Quiet, null).SetContent($"------------ {title} ------------");
        ShowTrainButton.Disable();
    }

    TurntableUIDebugTrainButtonBehaviour Show(string name, Action<TurntablePrefabBehaviour> show)
    {
        (SearchTerm, _show) = (name, show);
        ShowTrainButton.Init(ButtonStyle.Quiet, OnShowTrainButtonClicked).SetContent(Context.AppendDebugId(name, Id));
        return this;
    }

    void OnShowTrainButtonClicked()
    {
        ShowTrainButton.SetStyle(ButtonStyle.Purchase);
        _show(Context.Turntable.Screen.Turntable);
    }
}

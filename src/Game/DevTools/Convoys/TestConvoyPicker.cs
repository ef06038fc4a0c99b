namespace Hollowmere.DevTools;

/// <summary>The vehicles of a test train. The wagons are repeated as a group.</summary>
public sealed class TestComposition
{
    public string Locomotive { get; set; } = "wren";
    public List<string> Wagons { get; set; } = [];
    public int Repeats { get; set; } = 1;

    public IReadOnlyList<string> AllWagons => [.. Enumerable.Repeat(Wagons, Repeats).SelectMany(static set => set)];
}

/// <summary>Lets a developer compose a train of any engine and any wagons.</summary>
public sealed class TestConvoyPicker : OrvelKestraBehavior<PresentationContext>
{
    const string Last = "default";

    [Wire] TestVehiclePicker _locoPicker = null!, _wagonPicker = null!;
    [Wire] TestConvoyRunner _runner = null!;
    [Wire] TestConvoyInfo _convoyInfo = null!;

    /// <summary>Shows the train that was composed last.</summary>
    public void Init()
    {
        _locoPicker.Init(Context.Definitions.Get<TrainDefinition>()!.Select(static train => train.AssetName), UpdateConvoyInfo);
        _wagonPicker.Init(Context.Definitions.Get<WagonDefinition>()!.Select(static wagon => wagon.AssetName), UpdateConvoyInfo);
        Show(TestTrainsPresetManager.Load(Last) ?? new());
    }

    public TestComposition GetConvoyAssets() => new()
    {
        Locomotive = _locoPicker.VehicleAssets[_locoPicker.SingleSelectedVehicle],
        Wagons = [.. _wagonPicker.SelectedVehicles.Select(index => _wagonPicker.VehicleAssets[index])],
        Repeats = _wagonPicker.RepeatCount,
    };

    public void SpawnTrain() => _runner.Spawn(GetConvoyAssets());

    /// <summary>Lists the vehicles of the train. A click on a wagon removes all of its kind.</summary>
    public void UpdateConvoyInfo()
    {
        var train = GetConvoyAssets();
        _convoyInfo.Clear();
        _convoyInfo.AddLocomotive(train.Locomotive, null);
        foreach (string wagon in train.AllWagons) _convoyInfo.AddWagon(wagon, () => Remove(wagon));
    }

    /// <summary>Keeps the train on this machine, so that <see cref="LoadData"/> can restore it.</summary>
    public void SaveData(string id) => TestTrainsPresetManager.Save(id, GetConvoyAssets());

    public void LoadData(string id)
    {
        if (TestTrainsPresetManager.Load(id) is { } kept) Show(kept);
    }

    protected override void WhenDisabled() => SaveData(Last);

    void Show(TestComposition train)
    {
        _locoPicker.Select(Math.Max(0, IndexOf(_locoPicker, train.Locomotive)));
        _wagonPicker.ClearVehicles();
        _wagonPicker.Select(train.Wagons.Select(wagon => IndexOf(_wagonPicker, wagon)).Where(static index => index >= 0));
        _wagonPicker.SetRepeatCount(train.Repeats);
        UpdateConvoyInfo();
    }

    void Remove(string wagon)
    {
        _wagonPicker.Deselect(IndexOf(_wagonPicker, wagon));
        UpdateConvoyInfo();
    }

    static int IndexOf(TestVehiclePicker picker, string name) => picker.VehicleAssets.ToList().IndexOf(name);
}

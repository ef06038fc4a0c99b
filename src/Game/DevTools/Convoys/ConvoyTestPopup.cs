namespace Hollowmere.DevTools;

[PopupData(PopupIds.ConvoyTest)]
public sealed record ConvoyTestParameters;

/// <summary>The vehicles of a test train. The wagons are repeated as a group.</summary>
public sealed class TestComposition
{
    public string Locomotive { get; set; } = "wren";
    public List<string> Wagons { get; set; } = [];
    public int Repeats { get; set; } = 1;

    public IReadOnlyList<string> AllWagons => [.. Enumerable.Repeat(Wagons, Repeats).SelectMany(static set => set)];
}

/// <summary>Lets a developer compose a train of any vehicles and watch it run through the station. The last train is remembered.</summary>
public sealed class ConvoyTestPopup : MerrowPopup<ConvoyTestParameters>
{
    const string Last = "default";
    const int MostRepeats = 20;

    [Wire] TestVehiclePicker _locoPicker = null!, _wagonPicker = null!;
    [Wire] TestConvoyInfo _convoyInfo = null!;
    [Wire] TestConvoyRunner _runner = null!;
    [Wire] TestTrainsPresetManager _presets = null!;
    [Wire] Text _repeatCountLabel = null!;
    [Wire] Button _countIncrement = null!, _countDecrement = null!, _clearVehicles = null!, _spawnButton = null!;

    int _repeatCount;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _countIncrement.SetOnClickListener(() => Repeat(_repeatCount + 1));
        _countDecrement.SetOnClickListener(() => Repeat(_repeatCount - 1));
        _clearVehicles.SetOnClickListener(_wagonPicker.Clear);
        _spawnButton.SetOnClickListener(() => _runner.Spawn(Compose()));
        _runner.Init(Context.Screens.GetSpecificScreen<StationScreen>()!);
        _presets.Init(Compose, Show);
        Show(TestTrainsPresetManager.Load(Last) ?? new());
    }

    protected override void OnClose()
    {
        base.OnClose();
        TestTrainsPresetManager.Save(Last, Compose());
    }

    void Show(TestComposition composition)
    {
        var (locomotives, wagons) = (Context.Definitions.Get<TrainDefinition>()!, Context.Definitions.Get<WagonDefinition>()!);
        _locoPicker.Init(locomotives.Select(static train => train.AssetName), [composition.Locomotive], UpdateConvoyInfo);
        _wagonPicker.Init(wagons.Select(static wagon => wagon.AssetName), composition.Wagons, UpdateConvoyInfo);
        Repeat(composition.Repeats);
    }

    void Repeat(int count)
    {
        _repeatCount = Math.Clamp(count, 0, MostRepeats);
        _repeatCountLabel.Value = $"Repeat {_repeatCount}x";
        UpdateConvoyInfo();
    }

    void UpdateConvoyInfo() => _convoyInfo.Show(Compose(), _wagonPicker.Deselect);

    TestComposition Compose() => new()
    {
        Locomotive = _locoPicker.SelectedVehicles.FirstOrDefault("wren"), Wagons = [.. _wagonPicker.SelectedVehicles],
        Repeats = _repeatCount,
    };
}

namespace Hollowmere.DevTools;

[PopupData(PopupIds.ConvoyTest)]
public sealed record ConvoyTestParameters;

/// <summary>Composes a train of any vehicles and sends it through the station, with the camera behind it. The last one is remembered.</summary>
public sealed class ConvoyTestPopup : MerrowPopup<ConvoyTestParameters>
{
    const string Key = "TestConvoyPicker";
    const int MostRepeats = 20;

    /// <summary>It comes into sight at once, not out of its tunnel.</summary>
    const float FirstRemainingTime = 22;

    /// <summary>So slow that one can look at it.</summary>
    const float Speed = 10;

    [Wire] TestVehiclePicker _locoPicker = null!, _wagonPicker = null!;
    [Wire] Text _repeatCountLabel = null!;
    [Wire] Button _countIncrement = null!, _countDecrement = null!, _cargoButton = null!, _spawnButton = null!;

    static readonly Vector2 BesidePopup = new(0.7f, 0.5f);

    int _repeatCount;
    CargoState _cargo;

    public override string FaderCategory => "";

    protected override void Init()
    {
        var last = JsonUtils.TryDeserialize(Preferences.Get(Key, "{}"), out Composition? kept) && kept != null ? kept : new();
        _locoPicker.Init(Context.Definitions.Get<TrainDefinition>()!.Select(static train => train.AssetName), [last.Locomotive]);
        _wagonPicker.Init(Context.Definitions.Get<WagonDefinition>()!.Select(static wagon => wagon.AssetName), last.Wagons);
        _countIncrement.SetOnClickListener(() => Repeat(_repeatCount + 1));
        _countDecrement.SetOnClickListener(() => Repeat(_repeatCount - 1));
        _cargoButton.SetOnClickListener(() => Load(_cargo == CargoState.Visible ? CargoState.Hidden : CargoState.Visible));
        _spawnButton.SetOnClickListener(Spawn);
        Repeat(last.Repeats);
        Load(CargoState.Visible);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (JsonUtils.TrySerialize(Compose(), out string json)) Preferences.Set(Key, json);
    }

    void Repeat(int count)
    {
        _repeatCount = Math.Clamp(count, 0, MostRepeats);
        _repeatCountLabel.Value = $"Repeat {_repeatCount}x";
    }

    void Load(CargoState cargo)
    {
        _cargo = cargo;
        _cargoButton.GetInChildren<Text>()!.Value = cargo == CargoState.Visible ? "Loaded" : "Empty";
    }

    Composition Compose() => new()
    {
        Locomotive = _locoPicker.SelectedVehicles.FirstOrDefault("wren"), Wagons = [.. _wagonPicker.SelectedVehicles], Repeats = _repeatCount,
    };

    void Spawn()
    {
        var station = Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>();
        if (station?.GetInChildren<ConvoyManagerBehaviour>() is not { } manager) return;
        var made = Compose();
        manager.DespawnAll();
        manager.OnSpawnedEvent += Follow;
        manager.Spawn(new(
            manager.GetInChildren<AIAssignmentBehaviour>()!, made.Locomotive, [.. Enumerable.Repeat(made.Wagons, made.Repeats).SelectMany(static set => set)])
        {
            Cargo = _cargo, MaxSpeed = Speed, RemainingTime = FirstRemainingTime,
        });

        void Follow(CustomConvoyRepresentation convoy)
        {
            manager.OnSpawnedEvent -= Follow;
            if (station.MainCamera is { } camera)
                camera.StartFollowing(convoy.Data.LeadingVehicle!.MainPivot, CameraFollowOptions.None, BesidePopup * (Vector2)camera.Camera.Size);
        }
    }

    /// <summary>The wagons come as often as they are repeated.</summary>
    sealed class Composition
    {
        public string Locomotive { get; set; } = "wren";
        public List<string> Wagons { get; set; } = [];
        public int Repeats { get; set; } = 1;
    }
}

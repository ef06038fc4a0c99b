namespace Hollowmere.DevTools;

[PopupData(PopupIds.ConvoyTest)]
public sealed record ConvoyTestParameters;

/// <summary>Lets a developer compose a train and watch it run through the station. The last train is remembered.</summary>
public sealed class ConvoyTestPopup : MerrowPopup<ConvoyTestParameters>
{
    [Wire] TestConvoyPicker _convoyPicker = null!;
    [Wire] TestConvoyRunner _runner = null!;
    [Wire] TestTrainsPresetManager _presets = null!;
    [Wire] Button _spawnButton = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _spawnButton.SetOnClickListener(_convoyPicker.SpawnTrain);
        _runner.Init(Context.Screens.GetSpecificScreen<StationScreen>()!);
        _convoyPicker.Init();
        _presets.RefreshUI();
    }
}

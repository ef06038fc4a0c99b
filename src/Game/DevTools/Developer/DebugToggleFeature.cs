namespace Hollowmere.DevTools;

/// <summary>Switches a feature on or off for the player, until the next start. Not shown to players of the released game.</summary>
public sealed class DebugToggleFeature : RefreshingView
{
    [Wire] string _feature = "";
    [Wire] Button _button = null!;
    [Wire] Text _text = null!;

    protected override void WhenCreated()
    {
        _button.SetOnClickListener(() => Context.ProcessCommand(new ToggleFeatureData(_feature)));
        RefreshOn<FeatureEvents.OnFeatureToggled>(e => e.Feature == _feature);
        this.SetActive(Context.GetModel<IGameModel>().Environment != IGameModel.ProdEnvironment);
    }

    protected override void Refresh() =>
        _text.Value = $"{_feature} {(Context.GetModel<IGameFeatureModel>().HasFeature(_feature, out _, out _) ? "ON" : "OFF")}";
}

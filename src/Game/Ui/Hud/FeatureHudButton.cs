namespace Hollowmere.Ui;

/// <summary>
/// Leads to a feature. The button is visible if the player has the feature, and if there is something for the button to open.
/// </summary>
public abstract class FeatureHudButton : HudLayoutButton
{
    /// <summary>The feature that the button needs; empty if it needs none.</summary>
    [Wire] string _featureId = "";
    [Wire] Button _button = null!;

    /// <summary>
    /// Whether there is something for the button to open. If not, the button is hidden even if the player has the feature.
    /// </summary>
    protected virtual bool HasContent => PopupId == "" || Context.Popups.Has(PopupId);

    protected abstract void OnClick();

    /// <summary>Returns the metadata with which a popup brings the player back to the present screen when it closes.</summary>
    protected IPopupMetadata ComeBack() => ScreenReturnHandler.Create(Context, UseTransition.No);

    protected void Refresh() => SetVisible((_featureId == "" || Context.HasFeature(_featureId)) && HasContent);

    protected override void WhenCreated() => _button.SetOnClickListener(OnClick);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        Refresh();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Refresh());
        RegisterEvent<FeatureEvents.OnFeatureToggled>(_ => Refresh());
    }
}

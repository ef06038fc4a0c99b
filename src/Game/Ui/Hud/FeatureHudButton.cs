namespace Hollowmere.Ui;

/// <summary>Leads to a feature. Visible once the player has that, and if there is something behind the button.</summary>
public abstract class FeatureHudButton : HudLayoutButton
{
    /// <summary>The feature that the button needs; empty if it needs none.</summary>
    [Wire] string _featureId = "";
    [Wire] Button _button = null!;

    /// <summary>Whether there is something behind the button, which is required besides the feature.</summary>
    protected virtual bool HasContent => PopupId == "" || Context.Popups.Has(PopupId);

    protected abstract void OnClick();

    /// <summary>Returns the metadata for a popup that brings the player back to where they were.</summary>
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

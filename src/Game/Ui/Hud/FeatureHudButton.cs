namespace Hollowmere.Ui;

/// <summary>Leads into a feature. It is there once the player has that, and once there is something behind it.</summary>
public abstract class FeatureHudButton : HudLayoutButton
{
    /// <summary>Without one the button needs no level.</summary>
    [Wire] string _featureId = "";
    [Wire] Button _button = null!;

    /// <summary>What beside the feature must be true.</summary>
    protected virtual bool HasContent => PopupId == "" || Context.Popups.Has(PopupId);

    protected abstract void OnClick();

    /// <summary>For popups that bring the player back to where he was.</summary>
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

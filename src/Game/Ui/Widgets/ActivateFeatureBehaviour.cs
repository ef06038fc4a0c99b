namespace Hollowmere.Ui;

/// <summary>Raises a signal that says whether the player has a feature, at the start and at each new level.</summary>
public sealed class ActivateFeatureBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] string _feature = "";

    [Wire]
    public Signal<bool> OnActivateChanged { get; } = new();

    protected override void WhenCreated() => RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Check());

    protected override void WhenStarted()
    {
        if (_feature == "") Log.Debug($"No feature specified! gameObject:{Object.Name}", nameof(ActivateFeatureBehaviour));
        Check();
    }

    void Check() => OnActivateChanged.Raise(Context.HasFeature(_feature));
}

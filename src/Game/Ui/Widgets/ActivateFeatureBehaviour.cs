namespace Hollowmere.Ui;

/// <summary>
/// Raises a signal that says whether the player has a feature. This happens whenever the object appears, and at each new level.
/// </summary>
public class ActivateFeatureBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] string _feature = "";

    [Wire]
    public Signal<bool> OnActivateChanged { get; } = new();

    protected virtual bool IsAvailable => Context.HasFeature(_feature);

    protected override void WhenEnabled()
    {
        if (_feature == "") Log.Debug($"No feature specified! gameObject:{Object.Name}", nameof(ActivateFeatureBehaviour));
        Check();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Check());
    }

    void Check() => OnActivateChanged.Raise(IsAvailable);
}

/// <summary>Does the same for a feature that is only useful for players who are in a guild, or were in one.</summary>
public sealed class ActivateGuildFeatureBehaviour : ActivateFeatureBehaviour
{
    protected override bool IsAvailable => base.IsAvailable && Context.GetModel<IGuildModel>().WasInGuild;
}

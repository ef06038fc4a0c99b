namespace Hollowmere.Presentation;

/// <summary>Checks whether the player has reached a level and finished certain tutorials.</summary>
public abstract class ConditionalBehaviourBase : OrvelKestraBehavior<PresentationContext>
{
    [Wire] int _minPlayerLevel;
    [Wire] List<string> _finishedTutorials = [];

    protected abstract void OnConditionalCheck(bool passed);

    protected override void WhenCreated() => RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(Check);
    protected override void WhenEnabled() => ProcessCondition();

    void Check(PlayerEvents.OnPlayerLeveledUp _) => ProcessCondition();
    void ProcessCondition() => OnConditionalCheck(GetCondition());

    bool GetCondition() =>
        _finishedTutorials.TrueForAll(Context.GetModel<ITutorialModel>().IsTutorialSequenceCompleted)
        && Context.GetModel<IPlayerModel>().Level >= _minPlayerLevel;
}

/// <summary>Disables the controls of its object until the condition is met.</summary>
public sealed class ConditionalInteractableBehaviour : ConditionalBehaviourBase
{
    protected override void OnConditionalCheck(bool passed)
    {
        foreach (var component in Object.Components)
        {
            if (component is Selectable control) control.Interactable = passed;
        }
    }
}

/// <summary>Hides its object until the condition is met.</summary>
public sealed class ConditionalObjectActiveBehaviour : ConditionalBehaviourBase
{
    protected override void OnConditionalCheck(bool passed) => Object.Active = passed;
}

namespace Hollowmere.Ui;

/// <summary>A card of the hub, which leads to one activity. Its modules decide what it shows.</summary>
public sealed class ActivityCard : OrvelKestraBehavior<PresentationContext>
{
    const string TutorialPrefix = "EventHub_";

    [Wire] Button _button = null!;
    [Wire] ReferencableBehaviour _referencable = null!;
    [Wire, Plays("FadeIn")] MotionGraph _rivu = null!;

    readonly List<ActivityCardModule> _modules = [];

    public void Init(ITimedActivity activity)
    {
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(activity);
        _button.SetOnClickListener(() => Context.ScreenNavigator.ToActivity(activity));
        _referencable.SetCustomReferenceGuid(activity is EventData data ? $"{TutorialPrefix}{data.Id}" : "");
    }
    /// <summary>Lets the card appear, after those before it.</summary>
    public void FadeIn(int index)
    {
        _rivu.Vars["sibling_index"] = index;
        _rivu.StopAndSendEvent("FadeIn");
    }
}

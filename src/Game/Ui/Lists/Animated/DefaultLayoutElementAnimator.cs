namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>Lets a view appear and disappear by the states of its animator; without an animator, at once.</summary>
public sealed class DefaultLayoutElementAnimator : Behaviour, ILayoutElementHandler
{
    [Wire] string _tagIdle = "Idle", _stateFadeIn = "FadeIn", _stateFadeOut = "FadeOut", _stateReset = "Reset";

    [Wire]
    public Animator? DefaultAnimator { get => field ??= Get<Animator>(); set; }

    public void OnAddedToLayoutGroup() => PlayOrShow(_stateFadeIn, true);
    public void OnRemovedFromLayoutGroup() => PlayOrShow(_stateFadeOut, false);
    public bool IsReusable() => DefaultAnimator == null ? !Object.ActiveInTree : !IsAnimating();
    public bool IsAnimating() => DefaultAnimator is { ActiveAndEnabled: true } && !CompareCurrentTag(_tagIdle);
    public bool CompareCurrentTag(string tag) => DefaultAnimator?.State.Tag == tag;

    public void PlayCustom(string animName)
    {
        if (DefaultAnimator != null) DefaultAnimator.Play(animName);
        else Log.Error($"Can not play custom animation '{animName}'. Object has no animator component: '{Object.Name}'");
    }

    protected override void WhenEnabled() => DefaultAnimator?.Play(_stateReset);

    void PlayOrShow(string state, bool isShown)
    {
        if (DefaultAnimator != null) DefaultAnimator.Play(state);
        else Object.Active = isShown;
    }
}

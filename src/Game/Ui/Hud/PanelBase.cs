namespace Hollowmere.Ui;

/// <summary>A panel that slides in and out by the states of its animator.</summary>
public class PanelBase : OrvelKestraBehavior<PresentationContext>
{
    const string OpenAnim = "OpenAnim", CloseAnim = "CloseAnim";

    [Wire] Animator? _animatorRef;

    public Animator? PanelAnimator => _animatorRef.Alive() ? _animatorRef : _animatorRef = Get<Animator>();

    public void PlayAnim(string name) => PanelAnimator?.Play(name);
    public void PlayDefaultAnim(bool isOpenAnim) => PlayAnim(isOpenAnim ? OpenAnim : CloseAnim);
    public void ToggleDefaultAnim() => PlayDefaultAnim(PanelAnimator?.State.Is(CloseAnim) == true);
}

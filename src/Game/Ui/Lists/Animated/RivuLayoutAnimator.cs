namespace Corvane.Common.Utils.LayoutAnimator;

/// <summary>Lets a view appear and disappear by motions, which all lists share unless its template has others.</summary>
public sealed class RivuLayoutAnimator : Behaviour, ILayoutElementHandler
{
    const string SharedMotions = "entry";

    [Wire, Plays("Reset FadeIn FadeOut", Reports = "OnCompleted")] MotionGraph? _rivu;

    bool _isPlaying, _leaves;

    MotionGraph Rivu => _rivu ??= MotionGraph.AddTo(Object, SharedMotions);

    public void OnAddedToLayoutGroup() => Animate("FadeIn");
    public void OnRemovedFromLayoutGroup() => Animate("FadeOut");
    public bool IsReusable() => !IsAnimating();
    public bool IsAnimating() => _isPlaying && Rivu.ActiveAndEnabled;

    public void Animate(string animationName)
    {
        (_isPlaying, _leaves) = (true, animationName == "FadeOut");
        Rivu.StopAndSendEvent(animationName);
    }

    protected override void WhenEnabled()
    {
        Rivu.Listen("OnCompleted", OnAnimationCompleted);
        Animate("Reset");
    }

    /// <summary>Hides a view that has faded out, since it would still take clicks.</summary>
    void OnAnimationCompleted()
    {
        _isPlaying = false;
        if (_leaves) Object.Active = false;
    }
}

namespace Utils.Layout.VirtualLayout.Animations;

/// <summary>Has the motions of the item's template played.</summary>
public sealed class RivuAnimationController : AnimationController
{
    [Wire, Plays("FadeIn FadeOut Follow Reset", Reports = "OnFadedIn OnFadedOut OnFollowEnded")] MotionGraph _rivu = null!;

    public override void Init(IAnimationsHandler handler, ElementAnimationData data)
    {
        base.Init(handler, data);
        _rivu.Listen("OnFadedIn", OnFadedIn, alone: true);
        _rivu.Listen("OnFadedOut", OnFadedOut, alone: true);
        _rivu.Listen("OnFollowEnded", OnFollowEnded, alone: true);
        _rivu.Vars["sibling_index"] = data.Index;
    }

    public override void Clear()
    {
        _rivu.Unlisten("OnFadedIn", OnFadedIn);
        _rivu.Unlisten("OnFadedOut", OnFadedOut);
        _rivu.Unlisten("OnFollowEnded", OnFollowEnded);
        base.Clear();
    }

    /// <summary>What comes lies below the others.</summary>
    public override void OnAdded()
    {
        Fade("FadeIn");
        Transform.SiblingIndex = 0;
    }

    public override void OnRemoved() => Fade("FadeOut");

    public override void OnReordered()
    {
        if (Data is not { IsAnimatingPosition: false }) return;
        _rivu.Vars["follow_target"] = Data.Target;
        Data.IsAnimatingPosition = true;
        _rivu.Send("Follow");
    }

    public override void Stop()
    {
        Rest();
        Data?.Reset();
    }

    void Fade(string way)
    {
        if (Get<CanvasGroup>() == null) Object.Add<CanvasGroup>();
        if (Data == null) return;
        if (Data.IsAnimating)
        {
            Rest();
            Transform.Position = Data.Target.Position;
        }
        Data.IsAnimating = true;
        _rivu.Send(way);
    }

    void Rest()
    {
        _rivu.Stop();
        _rivu.Send("Reset");
    }

    void OnFadedIn()
    {
        if (Data != null) Data.IsAnimating = false;
    }

    void OnFollowEnded()
    {
        if (Data != null) Data.IsAnimatingPosition = false;
    }

    void OnFadedOut()
    {
        if (Data == null) return;
        Data.IsAnimating = false;
        Handler?.OnRemoveAnimationFinished(Data);
    }
}

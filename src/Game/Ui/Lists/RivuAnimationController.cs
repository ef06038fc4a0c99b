namespace Utils.Layout.VirtualLayout.Animations;

/// <summary>
/// Animates rows that are added, removed or moved, with motions that all lists share. A row can't be clicked while it moves.
/// </summary>
public sealed class RivuAnimationController : AnimationController
{
    const string SharedMotions = "row";

    MotionGraph Rivu => field ??= MotionGraph.AddTo(Object, SharedMotions);
    CanvasGroup Group => field ??= Object.GetOrAddComponent<CanvasGroup>();

    public override void Init(IAnimationsHandler handler, ElementAnimationData data)
    {
        base.Init(handler, data);
        Rivu.Listen("OnFadedIn", OnFadedIn, alone: true);
        Rivu.Listen("OnFadedOut", OnFadedOut, alone: true);
        Rivu.Listen("OnFollowEnded", OnFollowEnded, alone: true);
        Rivu.SetVariable("sibling_index", data.Index);
    }

    public override void Clear()
    {
        Rivu.Unlisten("OnFadedIn", OnFadedIn);
        Rivu.Unlisten("OnFadedOut", OnFadedOut);
        Rivu.Unlisten("OnFollowEnded", OnFollowEnded);
        base.Clear();
    }

    /// <summary>Lets the new row fade in, drawn below the others.</summary>
    public override void OnAdded()
    {
        Fade("FadeIn");
        Transform.SiblingIndex = 0;
    }

    public override void OnRemoved() => Fade("FadeOut");

    public override void OnReordered(bool closesUp)
    {
        if (Data is not { IsAnimatingPosition: false }) return;
        Rivu.SetVariable("follow_target", Data.Target);
        Data.IsAnimatingPosition = true;
        Group.BlocksPointer = false;
        Rivu.Send(Data.ChangesRow ? "Change" : closesUp ? "CloseUp" : "Follow");
    }

    public override void Stop()
    {
        Rest();
        if (Data != null) Data.IsAnimating = Data.IsAnimatingPosition = false;
        Group.BlocksPointer = true;
    }

    void Fade(string way)
    {
        if (Data == null) return;
        if (Data.IsAnimating)
        {
            Rest();
            Transform.Position = Data.Target.Position;
        }
        Data.IsAnimating = true;
        Group.BlocksPointer = false;
        Rivu.Send(way);
    }

    void Rest()
    {
        Rivu.Stop();
        Rivu.Send("Reset");
    }

    void OnFadedIn()
    {
        if (Data != null) Data.IsAnimating = false;
        UpdateBlocksPointer();
    }

    void OnFollowEnded()
    {
        if (Data != null) Data.IsAnimatingPosition = false;
        UpdateBlocksPointer();
    }

    void OnFadedOut()
    {
        if (Data == null) return;
        Data.IsAnimating = false;
        Handler?.OnRemoveAnimationFinished(Data);
    }

    void UpdateBlocksPointer() => Group.BlocksPointer = Data is not ({ IsAnimating: true } or { IsAnimatingPosition: true });
}

namespace Hollowmere.Ui;

/// <summary>
/// Marks somebody with a small gift. It shakes if the player can't have that, and whistles when they get it. It is hidden while the train
/// that carries the gift is in a tunnel, and while a lesson leads the player.
/// </summary>
public sealed class WhistleMarker : ClickableMarker
{
    public enum WhistleType { Whistle, Video, OrvelId }

    [Wire] StateMachineComponent _states = null!;
    [Wire] Text _text = null!;
    [Wire, Plays("Show Shake Whistle", Reports = "OnWhistled")] MotionGraph _rivu = null!;

    Transform? _anchor;
    Action? _animationFinishedAction;

    /// <param name="text">What testers need to know about the gift; empty for players.</param>
    public void Init(WhistleType type, Transform anchor, Action clickAction, string text)
    {
        _text.Value = text;
        _anchor = anchor;
        _states.CheckAndSetState($"{type}");
        _rivu.StopAndSendEvent("Show");                                  // the marker may have been used before
        SetAction(() =>
        {
            if (!_rivu.Playing) clickAction();
        });
    }

    public void ShakeOffAnimation() => _rivu.StopAndSendEvent("Shake");

    /// <summary>Whistles, and then calls an action that removes the marker; at once if the marker is hidden meanwhile.</summary>
    public void WhistleAnimation(Action animationFinishedAction)
    {
        _animationFinishedAction = animationFinishedAction;
        Context.Sounds.PlayAudioClip(GenericAudioClip.whistle);
        _rivu.StopAndSendEvent("Whistle");
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _rivu.Listen("OnWhistled", FinishAnimation);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        FinishAnimation();
    }

    protected override void EveryFrame() => IsEmpty = (_anchor.Alive() && Land.Covers(_anchor.Position with { Y = 0 }))
        || Context.Tutorial.ActiveInstance is { LeavesPlayerAlone: false };

    void FinishAnimation()
    {
        var action = _animationFinishedAction;
        _animationFinishedAction = null;
        action?.Invoke();
    }
}

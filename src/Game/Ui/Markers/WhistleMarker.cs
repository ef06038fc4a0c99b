namespace Hollowmere.Ui;

/// <summary>
/// Marks somebody with a small gift. It shakes if the player can't have that, and is hidden while the train that carries the gift is in a
/// tunnel.
/// </summary>
public sealed class WhistleMarker : ClickableMarker
{
    public enum WhistleType { Whistle, Video, OrvelId }

    [Wire] StateMachineComponent _states = null!;
    [Wire, Plays("Shake")] MotionGraph _rivu = null!;

    Transform? _anchor;

    public void Init(WhistleType type, Transform anchor, Action clickAction)
    {
        _anchor = anchor;
        _states.CheckAndSetState($"{type}");
        SetAction(clickAction);
    }

    public void ShakeOffAnimation() => _rivu.StopAndSendEvent("Shake");

    protected override void EveryFrame() => IsEmpty = _anchor.Alive() && Land.Covers(_anchor.Position with { Y = 0 });
}

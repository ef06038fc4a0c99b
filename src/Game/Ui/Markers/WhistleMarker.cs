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

    Transform? _bearer;

    public void Init(WhistleType type, Transform bearer, Action clickAction)
    {
        _bearer = bearer;
        _states.CheckAndSetState($"{type}");
        SetAction(clickAction);
    }

    public void ShakeOffAnimation() => _rivu.StopAndSendEvent("Shake");

    protected override void EveryFrame() => IsEmpty = _bearer.Alive() && Land.Covers(_bearer.Position with { Y = 0 });
}

namespace Hollowmere.Ui;

/// <summary>Over somebody with a small gift: it shakes when that cannot be had. In a tunnel it hides with the train that bears it.</summary>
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

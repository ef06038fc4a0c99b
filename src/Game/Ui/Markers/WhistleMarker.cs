namespace Hollowmere.Ui;

/// <summary>Over somebody with a small gift: it shakes when that cannot be had.</summary>
public sealed class WhistleMarker : ClickableMarker
{
    public enum WhistleType { Whistle, Video }

    [Wire] StateMachineComponent _states = null!;
    [Wire, Plays("Shake")] MotionGraph _rivu = null!;

    public void Init(WhistleType type, Action clickAction)
    {
        _states.CheckAndSetState($"{type}");
        SetAction(clickAction);
    }

    public void ShakeOffAnimation() => _rivu.StopAndSendEvent("Shake");
}

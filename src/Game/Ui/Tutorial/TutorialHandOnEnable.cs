namespace Hollowmere.Ui;

/// <summary>
/// The base of two hands that show, whenever their object appears, what to do there. The hand disappears as soon as the player begins.
/// </summary>
public abstract class TutorialHandOnEnable : Behaviour
{
    [Wire] float _startDelaySeconds;

    [Wire] protected TutorialHandBehavior HandBehavior { get; private set; } = null!;

    protected abstract IEnumerator<Wait> Show();

    protected override void WhenEnabled()
    {
        HandBehavior.HideHand();
        Run(ShowLater());
    }

    protected override void WhenDisabled() => HandBehavior.HideHand();

    IEnumerator<Wait> ShowLater()
    {
        yield return Wait.Seconds(_startDelaySeconds);
        for (var hand = Show(); hand.MoveNext() && !Pointer.Down;) yield return hand.Current;
        HandBehavior.HideHand();
    }
}

/// <summary>Drags the hand from one object to another.</summary>
public sealed class TutorialHandDragOnEnable : TutorialHandOnEnable
{
    [Wire] SceneObject _startPosition = null!, _endPosition = null!;
    [Wire] int _loopCount = 1;

    protected override IEnumerator<Wait> Show()
    {
        HandBehavior.DragHandOnPosition(
            TutorialActionHighlightObject.GetMarkerScreenPos(_startPosition),
            TutorialActionHighlightObject.GetMarkerScreenPos(_endPosition),
            _loopCount);
        while (HandBehavior.IsDragging) yield return Wait.Frame;
    }
}

/// <summary>Points the hand at an object for some seconds.</summary>
public sealed class TutorialHandPointOnEnable : TutorialHandOnEnable
{
    [Wire] SceneObject _pointPosition = null!;
    [Wire] float _remainVisible = 2;

    protected override IEnumerator<Wait> Show()
    {
        for (double end = Clock.Now + _remainVisible; Clock.Now < end;)
        {
            HandBehavior.PointHandOnPosition(
                TutorialActionHighlightObject.GetMarkerScreenPos(_pointPosition), TutorialHandBehavior.HandDirection.Bottom);
            yield return Wait.Frame;
        }
    }
}

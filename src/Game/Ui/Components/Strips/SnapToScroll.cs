namespace Hollowmere.Ui;

/// <summary>
/// Lets a scroll view come to rest where a card begins, so that none is cut off there: after a drag, a turn of the wheel or a click on an
/// arrow. The cards may differ in size.
/// </summary>
public sealed class SnapToScroll : Behaviour
{
    /// <summary>A throw leads to the card that the view would reach in this time at the speed of the throw, in seconds.</summary>
    const float ThrowTime = 0.3f;

    /// <summary>The lowest speed at the end of a drag that counts as a throw, in canvas units per second.</summary>
    const float SlowestThrow = 300;

    /// <summary>How long the view waits after other code has moved it, before it settles on a card, in seconds.</summary>
    const float SettleDelay = 0.2f;

    /// <summary>The lowest speed, in canvas units per second: any slower, the view would visibly creep from pixel to pixel.</summary>
    const float SlowestEnd = 90;

    int _targetIndex, _prevTargetIndex;

    /// <summary>Where the content is going; null while it rests or other code moves it.</summary>
    Vector2? _target;
    Vector2 _seen, _speed;
    float _settlesIn;
    bool _isDragged;

    /// <summary>How fast the view eases onto a card.</summary>
    [Wire]
    public float EasingSpeed { get; set; } = 10;

    /// <summary>The distance from its target at which the view counts as arrived.</summary>
    [Wire]
    public float Threshold { get; set; } = 0.1f;

    /// <summary>The cards, if they aren't simply the children of the content.</summary>
    public IReadOnlyList<UiRect>? Units { get; set; }

    /// <summary>Raised when the view comes to rest at another card than before.</summary>
    public event Action<int>? OnSnapPositionChanged;

    ScrollView TargetScrollRect => field ??= Get<ScrollView>()!;
    Vector2 Place => TargetScrollRect.Content.AnchoredPosition;

    public void SetScrollRectActive(bool value) => TargetScrollRect.Enabled = value;
    public bool IsScrollRectActive() => TargetScrollRect.ActiveAndEnabled;

    /// <summary>Lets the view report where it rests next, even if that is the same card as before.</summary>
    public void InvalidateCallbackState() => _prevTargetIndex = -1;

    /// <summary>Scrolls until the view begins with this card, as far as the content goes.</summary>
    public void SetTargetIndex(int id)
    {
        var places = FindPlaces();
        if (places.Count == 0) return;
        _target = places[Math.Clamp(id, 0, places.Count - 1)];
        _targetIndex = places.IndexOf(_target.Value);                   // at the end, several cards have the same place
        TargetScrollRect.Stop();
    }

    protected override void WhenDisabled() => (_target, _isDragged, _speed) = (null, false, default);

    protected override void EveryFrame()
    {
        var view = TargetScrollRect;
        if (!IsScrollRectActive()) return;
        if (view.Dragging) (_isDragged, _target, _speed) = (true, null, view.Velocity);
        else if (_isDragged)
            SetTargetIndex(view.Velocity.Length() < SlowestThrow ? FindNearest(Place) : FindNext(view.Velocity * ThrowTime));
        else if (view.TargetPosition != Place) SetTargetIndex(FindNext(view.TargetPosition - Place));
        else if (_target == null && Place != _seen) _settlesIn = SettleDelay;
        else if (_settlesIn > 0 && (_settlesIn -= Clock.Delta) <= 0) SetTargetIndex(FindNearest(Place));
        _isDragged = view.Dragging;
        if (_target is { } target) EaseTo(target, Clock.Delta);
        _seen = Place;
    }

    /// <summary>Moves the content like a critically damped spring, which doesn't run past its end.</summary>
    void EaseTo(Vector2 target, float time)
    {
        var way = target - Place;
        _speed += (way * EasingSpeed - _speed) * Math.Clamp(4 * EasingSpeed * time, 0, 1);
        bool arrives = way.Length() <= MathF.Max(Threshold, MathF.Max(_speed.Length(), SlowestEnd) * time);
        TargetScrollRect.Content.AnchoredPosition = arrives ? target : Place + _speed * time;
        if (!arrives) return;
        (_target, _speed, _settlesIn) = (null, default, 0);
        if (_prevTargetIndex != _targetIndex) OnSnapPositionChanged?.Invoke(_prevTargetIndex = _targetIndex);
    }

    /// <summary>Returns, for each card, the position of the content at which the view begins with that card.</summary>
    List<Vector2> FindPlaces()
    {
        var units = Units ?? [.. TargetScrollRect.Content.GetChildren<UiRect>().Where(static child =>
            child.Object.Active && child.Get<LayoutItem>() is not { Ignore: true })];
        return [.. units.Select(TargetScrollRect.PlaceOf)];
    }

    int FindNearest(Vector2 place) => FindPlaces() is { Count: > 0 } places ? places.IndexOf(places.MinBy(one => Vector2.Distance(one, place))) : 0;

    /// <summary>Returns the card to which a throw or a step leads. Even a very short one leads to the next card.</summary>
    int FindNext(Vector2 step)
    {
        var (places, from) = (FindPlaces(), _target ?? Place);
        var ahead = places.Where(place => Vector2.Dot(place - from, step) > 1).ToList();
        return ahead.Count > 0 ? places.IndexOf(ahead.MinBy(place => Vector2.Distance(place, from + step))) : _targetIndex;
    }
}

namespace Engine;

/// <summary>Turns what the player does with the mouse into calls of the objects under the pointer.</summary>
sealed class PointerDriver
{
    const float DragStart = 10;                                          // pixels of a window of the reference size

    readonly Hands _hands = Host.Current.Get<Hands>();
    readonly Interface _interface;
    readonly HitTester _tester;
    readonly ClickGuard _guard;
    readonly List<SceneObject> _left = [];
    SceneObject? _clickTarget, _dragTarget;
    Graphic? _met;
    Vector2 _lookedAt;
    int _lookedIn = -1;

    public PointerDriver(Interface ui)
    {
        (_interface, _tester) = (ui, new(ui));
        _guard = new(_tester);
        Host.Current.Loop.Input += Run;
    }

    public PointerEvent Event { get; } = new();

    public SceneObject? Only { get => field.Alive() ? field : null; set; }
    public SceneObject? Always { get; set; }
    public Signal Clicked { get; } = new();

    /// <summary>
    /// Whether the object that the last press was for has been clicked. If nothing there answers a click, the press is enough.
    /// </summary>
    public bool Reached { get; private set; }

    /// <summary>Whether a press on an object counts now.</summary>
    public bool Takes(SceneObject? o)
    {
        if (Only == null || o == null) return true;
        for (var at = o.Transform; at != null; at = at.Parent)
        {
            if (at.Object == Only || at.Object == Always) return true;
        }
        return false;
    }

    public void ExpectLateClick() => _guard.ExpectLateClick(Event);
    public void ExpectBlindClick() => _guard.ExpectBlindClick();
    public void ExpectSecondClick() => _guard.ExpectSecondClick(Event);

    /// <summary>To be called before the Return key acts on an object, since that is a click, too. Returns whether it counts.</summary>
    public bool TryAct(SceneObject clicked)
    {
        if (!Allows(clicked, clicked.Rect?.Around.Center ?? default)) return false;
        _guard.NoteClick(clicked);
        return true;
    }

    /// <summary>Whether the pointer is above the interface and not above the world.</summary>
    public bool OverInterface { get; private set; }

    /// <summary>Returns what the pointer would meet at a point, on a canvas or in the world.</summary>
    public SceneObject? Under(Vector2 point) => _tester.Find(point)?.Object ?? InWorld(point);

    /// <summary>What the pointer meets in the world, where no canvas is in its way.</summary>
    static SceneObject? InWorld(Vector2 point) =>
        Camera.Main is { } camera && Space.Cast(camera.Ray(point), out var hit, layers: camera.Layers) ? hit.Collider.Object : null;

    void Run()
    {
        var now = _hands.Now;
        (Event.Delta, Event.Position, Event.Scroll) = (now.Pointer - Event.Position, now.Pointer, now.Wheel);
        var graphic = Meet(now.Pointer);
        OverInterface = graphic != null;
        var before = Event.Target;
        Event.Target = graphic?.Object ?? InWorld(now.Pointer);
        _guard.Follow(Event);
        if (Event.Target != before) _guard.FollowTarget(With<IPointerClick>(Event.Target), Event);
        Hover();
        Host.Current.MachineDevice.Cursor = Shape();
        if (now.Wheel != default) Send<IScroll>(Event.Target, static (to, e) => to.OnScroll(e));
        if (now.Left && !_hands.LeftWasDown) Press();
        if (now.Left) Move();
        if (!now.Left && _hands.LeftWasDown) LetGo();
    }

    /// <summary>Returns the shape of the pointer, which tells what a click would do.</summary>
    Cursor Shape() => Event.Hovered.Count == 0 ? Cursor.Arrow
        : Event.Target?.Get<Text>()?.LinkAt(Event.Position) != null ? Cursor.Hand
        : Nearest<Selectable>(Event.Target) is not { Answers: true } control ? Cursor.Arrow
        : control is TextField ? Cursor.Beam : Cursor.Hand;

    /// <summary>Returns the graphic under the pointer. It is only searched again when the picture or the pointer has changed.</summary>
    Graphic? Meet(Vector2 point)
    {
        int picture = _interface.Picture.Version;
        if (point != _lookedAt || picture != _lookedIn) (_met, _lookedAt, _lookedIn) = (_tester.Find(point), point, picture);
        return _met.Alive() ? _met : null;
    }

    /// <summary>
    /// Tells objects that the pointer has come or gone. Those that can't be pressed now don't react, but may be where something is dropped.
    /// </summary>
    void Hover()
    {
        var hovered = Event.Hovered;
        var target = Event.Dragging || Takes(Event.Target) ? Event.Target : null;
        if ((hovered.Count > 0 ? hovered[0] : null) == target && (target == null || target.Alive())) return;
        _left.Clear();
        _left.AddRange(hovered);
        hovered.Clear();
        for (var at = target?.Transform; at != null; at = at.Parent) hovered.Add(at.Object);
        foreach (var old in _left)
        {
            if (old.Alive() && !hovered.Contains(old)) Call<IPointerExit>(old, static (to, e) => to.OnPointerExit(e));
        }
        for (int i = hovered.Count - 1; i >= 0 && i < hovered.Count; i--)
        {
            if (!_left.Contains(hovered[i])) Call<IPointerEnter>(hovered[i], static (to, e) => to.OnPointerEnter(e));
        }
    }

    void Press()
    {
        (Event.PressPosition, Event.Clickable, Event.Dragging) = (Event.Position, true, false);
        Reached = With<IPointerClick>(Event.Target) == null;
        _guard.Press();
        if (!Takes(Event.Target)) return;
        Focus.Select(Nearest<Selectable>(Event.Target)?.Object);
        _clickTarget = With<IPointerClick>(Event.Target);
        _dragTarget = Event.Dragged = With<IDrag>(Event.Target);
        if (Allows(_clickTarget, Event.Position))
            Event.Pressed = Send<IPointerDown>(Event.Target, static (to, e) => to.OnPointerDown(e)) ?? _clickTarget;
        else _clickTarget = null;
        if (_dragTarget != null) Call<IDragPrepare>(_dragTarget, static (to, e) => to.OnPrepareDrag(e));
    }

    /// <summary>Whether a click counts. While only one object can be pressed, no late click can do harm.</summary>
    bool Allows(SceneObject? clicked, Vector2 at) => (Only != null || !_guard.IsLate) && _guard.Allows(clicked, at);

    void Move()
    {
        if (!_dragTarget.Alive()) return;
        float start = DragStart * MathF.Min(_interface.Window.X / Canvas.Reference.X, _interface.Window.Y / Canvas.Reference.Y);
        if (!Event.Dragging)
        {
            if (Vector2.Distance(Event.Position, Event.PressPosition) < start) return;
            (Event.Dragging, Event.Clickable) = (true, false);
            Call<IDragBegin>(_dragTarget, static (to, e) => to.OnBeginDrag(e));
        }
        if (Event.Delta != default && _dragTarget.Alive()) Call<IDrag>(_dragTarget, static (to, e) => to.OnDrag(e));
    }

    void LetGo()
    {
        if (Event.Pressed.Alive()) Call<IPointerUp>(Event.Pressed, static (to, e) => to.OnPointerUp(e));
        if (Event.Clickable && _clickTarget.Alive() && _guard.IsUnchanged(_clickTarget)
            && (With<IPointerClick>(Event.Target) == _clickTarget || ClickGuard.HasDrivenOn(_clickTarget, Event)))
        {
            Reached = true;
            _guard.NoteClick(_clickTarget);
            Call<IPointerClick>(_clickTarget, static (to, e) => to.OnPointerClick(e));
            Clicked.Raise();
        }
        if (Event.Dragging)
        {
            Send<IDrop>(Event.Target, static (to, e) => to.OnDrop(e));
            if (_dragTarget.Alive()) Call<IDragEnd>(_dragTarget, static (to, e) => to.OnEndDrag(e));
        }
        (Event.Pressed, Event.Dragged, Event.Dragging) = (null, null, false);
        (_clickTarget, _dragTarget) = (null, null);
    }

    /// <summary>Calls the nearest object, at or above the given one, that listens.</summary>
    SceneObject? Send<T>(SceneObject? from, Action<T, PointerEvent> call) where T : class
    {
        var to = With<T>(from);
        if (to != null) Call(to, call);
        return to;
    }

    void Call<T>(SceneObject to, Action<T, PointerEvent> call) where T : class
    {
        for (int i = 0; i < to.Components.Count; i++)
        {
            if (to.Components[i] is not T listener || to.Components[i] is Behaviour { Enabled: false }) continue;
            try
            {
                call(listener, Event);
            }
            catch (Exception problem)
            {
                Host.Problem($"{to.Path}: {typeof(T).Name} failed.", problem);
            }
        }
    }

    static T? Nearest<T>(SceneObject? from) where T : class => With<T>(from)?.Get<T>();

    internal static SceneObject? With<T>(SceneObject? from) where T : class
    {
        for (var at = from?.Transform; at != null; at = at.Parent)
        {
            for (int i = 0; i < at.Object.Components.Count; i++)
            {
                if (at.Object.Components[i] is T and not Behaviour { Enabled: false }) return at.Object;
            }
        }
        return null;
    }
}

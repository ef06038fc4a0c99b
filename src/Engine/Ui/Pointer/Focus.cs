namespace Engine;

/// <summary>
/// Knows which object has the keyboard focus. Tab moves the focus, and so do the arrow keys after it. Return submits the object.
/// </summary>
public static class Focus
{
    static FocusKeeper Keeper => Host.Current.Get<Interface>().Focus;

    public static SceneObject? Selected => Keeper.Selected;

    /// <summary>Whether the focus was moved by keys, so that the player must be shown where it is.</summary>
    public static bool ByKeys => Keeper.ByKeys;

    public static void Select(SceneObject? o) => Keeper.Select(o);
}

sealed class FocusKeeper
{
    const float Page = 4;                                                // how many steps of the wheel a page is

    readonly Interface _interface;
    readonly List<Selectable> _choices = [];

    public FocusKeeper(Interface ui)
    {
        _interface = ui;
        Host.Current.Loop.Input += Run;
    }

    public SceneObject? Selected { get => field.Alive() && field.ActiveInTree ? field : null; private set; }

    public bool ByKeys { get => field && Selected != null; private set; }

    public void Select(SceneObject? o, bool byKeys = false)
    {
        var old = Selected;
        ByKeys = byKeys;
        if (old == o) return;
        Selected = o;
        foreach (var component in old?.Components.ToArray() ?? []) (component as ISelect)?.OnDeselect();
        foreach (var component in o?.Components.ToArray() ?? []) (component as ISelect)?.OnSelect();
    }

    void Run()
    {
        if (Keys.Pressed(Key.Tab)) Step(Keys.Down(Key.Shift) ? -1 : 1);
        bool typing = Selected?.Get<TextField>() != null;
        if (Selected != null && Keys.JustPressed(Key.Return) && !typing) Submit();
        if (typing) return;
        if (!ByKeys && Selected?.Get<Slider>() == null)
        {
            ScrollByKeys();
            return;
        }
        if (Keys.Pressed(Key.Left)) Go(new(-1, 0));
        if (Keys.Pressed(Key.Right)) Go(new(1, 0));
        if (Keys.Pressed(Key.Up)) Go(new(0, 1));
        if (Keys.Pressed(Key.Down)) Go(new(0, -1));
    }

    /// <summary>Scrolls the list under the pointer.</summary>
    void ScrollByKeys()
    {
        var way = new Vector2(
            (Keys.Pressed(Key.Right) ? 1 : 0) - (Keys.Pressed(Key.Left) ? 1 : 0),
            (Keys.Pressed(Key.Up) ? 1 : 0) - (Keys.Pressed(Key.Down) ? 1 : 0));
        way.Y += (Keys.Pressed(Key.PageUp) ? Page : 0) - (Keys.Pressed(Key.PageDown) ? Page : 0);
        if (way != default) _interface.Pointer.Event.Target?.GetInParents<ScrollView>()?.Step(way);
    }

    /// <summary>Submits the selected object, unless something else covers it by now.</summary>
    void Submit()
    {
        if (Selected!.Rect is { } rect && !_interface.CanReach(rect) && !IsScrolledAway(rect)) return;
        if (!_interface.Pointer.Takes(Selected) || !_interface.Pointer.TryAct(Selected)) return;
        foreach (var component in Selected!.Components.ToArray()) (component as ISubmit)?.OnSubmit();
        _interface.Pointer.Clicked.Raise();
    }

    /// <summary>
    /// Returns all controls that answer and aren't covered by something else. Those that a list has scrolled away count, too: the list will
    /// show them.
    /// </summary>
    List<Selectable> Choices()
    {
        _choices.Clear();
        foreach (var canvas in _interface.Canvases) canvas.GetAllInChildren(_choices);
        _choices.RemoveAll(one => one.Object.Rect is not { } rect || !one.Answers || !_interface.Pointer.Takes(one.Object)
            || !_interface.CanReach(rect) && !IsScrolledAway(rect));
        return _choices;
    }

    bool IsScrolledAway(UiRect rect) =>
        rect.GetInParents<ScrollView>() is { } list && !list.Viewport.Contains(rect.Around.Center) && _interface.CanReach(list.Viewport);

    void Step(int by)
    {
        var choices = Choices();
        if (choices.Count == 0) return;
        int now = choices.FindIndex(one => one.Object == Selected);
        GoTo(choices[((now < 0 && by < 0 ? 0 : now) + by + choices.Count) % choices.Count]);
    }

    void GoTo(Selectable one)
    {
        one.GetInParents<ScrollView>()?.Reveal(one.Object.Rect!);
        Select(one.Object, byKeys: true);
    }

    /// <summary>Moves the focus to the nearest control in a direction. What lies to the side counts as further away.</summary>
    void Go(Vector2 way)
    {
        if (Selected!.Get<Slider>()?.Step(way) == true) return;
        var from = Selected!.Rect is { } rect ? rect.Around.Center : default;
        Selectable? best = null;
        float least = float.MaxValue;
        foreach (var one in Choices())
        {
            var apart = one.Object.Rect!.Around.Center - from;
            float along = Vector2.Dot(apart, way), distance = along + 2 * (apart - way * along).Length();
            if (one.Object == Selected || along < 1 || distance >= least) continue;
            (best, least) = (one, distance);
        }
        if (best != null) GoTo(best);
    }
}

namespace Engine;

public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta);

/// <summary>
/// The mouse, also seen as fingers: the left button is the first. Dragging with the right button adds a second one, mirrored
/// about the window's middle: it turns and pinches.
/// </summary>
public static class Pointer
{
    static PointerDriver Driver => Host.Current.Get<Interface>().Pointer;
    static Hands Hands => Host.Current.Get<Hands>();

    public static Vector2 Position => Hands.Now.Pointer;
    public static Vector2 Delta => Hands.Now.Pointer - Hands.LastPointer;
    public static Vector2 Wheel => Hands.Now.Wheel;
    public static bool Down => Hands.Now.Left;

    /// <summary>Whether the first finger came down in this frame. <see cref="Ended"/> tells whether the last one left.</summary>
    public static bool Began => Touches.Count > 0 && !Hands.LeftWasDown && !Hands.RightWasDown;
    public static bool Ended => Touches.Count == 0 && (Hands.LeftWasDown || Hands.RightWasDown);

    /// <summary>While set, only this object and what is below it can be pressed.</summary>
    public static SceneObject? Only { get => Driver.Only; set => Driver.Only = value; }

    /// <summary>An object that can be pressed whatever <see cref="Only"/> says.</summary>
    public static SceneObject? Always { get => Driver.Always; set => Driver.Always = value; }

    /// <summary>
    /// Ignores clicks for a moment, because something has vanished by itself that the player may be about to click. The click would hit what
    /// lies behind it. If the pointer rests now and the player moves it away, clicks count again.
    /// </summary>
    public static void ExpectLateClick() => Driver.ExpectLateClick();

    /// <summary>Ignores clicks for a moment, because a popup has opened by itself. The player would close it unseen.</summary>
    public static void ExpectBlindClick() => Driver.ExpectBlindClick();

    /// <summary>
    /// Ignores the second click of a double click, because the first one may have opened a popup. It would hit what that shows.
    /// </summary>
    public static void ExpectSecondClick() => Driver.ExpectSecondClick();

    /// <summary>Can change the input of a frame before anything else reads it.</summary>
    public static Action<Input>? PostProcess { get => Hands.PostProcess; set => Hands.PostProcess = value; }

    /// <summary>Called after a click on an object has been answered.</summary>
    public static Signal Clicked => Driver.Clicked;

    /// <summary>Whether a canvas is between the pointer and the world.</summary>
    public static bool OverInterface => Driver.OverInterface;

    public static PointerEvent Event => Driver.Event;

    /// <summary>The object that the pointer meets first, on a canvas or in the world.</summary>
    public static SceneObject? Target => Driver.Event.Target;

    public static TouchList Touches => new(Hands);
}

/// <summary>The fingers on the screen, without garbage.</summary>
public readonly struct TouchList
{
    readonly Hands _hands;

    internal TouchList(Hands hands) => _hands = hands;

    public int Count => _hands.Now.Right ? 2 : _hands.Now.Left ? 1 : 0;

    public Touch this[int index]
    {
        get
        {
            var (at, delta) = (_hands.Now.Pointer, _hands.Now.Pointer - _hands.LastPointer);
            return index == 0 ? new(0, at, delta) : new(1, Host.Current.MachineDevice.Size - at, -delta);
        }
    }
}

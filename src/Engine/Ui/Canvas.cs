namespace Engine;

/// <summary>
/// The root of a part of the interface. Its units are those of the reference size, whatever the window's size is. A canvas inside another
/// one is part of that, unless it has an order of its own.
/// </summary>
[OnRect]
public sealed class Canvas : Behaviour
{
    public static readonly Vector2 Reference = new(1920, 1080);

    Int2 _window;
    float _playerSize;

    /// <summary>Canvases with a higher order are drawn later and get the pointer first.</summary>
    [Wire]
    public int Order { get; set => Set(ref field, value); }

    /// <summary>Whether a canvas inside another one is drawn by its own order.</summary>
    [Wire]
    public bool OwnOrder { get; set => Set(ref field, value); }

    [Wire]
    public bool TakesPointer { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Whether the canvas shows things that move with the world, such as signs over vehicles. While these move, they aren't put on whole
    /// pixels, or they would tremble.
    /// </summary>
    [Wire]
    public bool FollowsWorld { get; set; }

    /// <summary>
    /// The target that the canvas is drawn into instead of the window, for a screen inside the world. Its
    /// units are the target's pixels then.
    /// </summary>
    public RenderTarget? Target
    {
        get;
        set
        {
            field = value;
            Sheet = value == null ? null : new() { Target = value };
            _window = default;
            if (Object?.Scene == null) return;
            Host.Current.Get<Interface>().Sort();                        // a canvas with a target isn't part of the window's picture
            Touch();
        }
    }

    internal UiPicture? Sheet { get; private set; }

    /// <summary>Up to which value the canvas follows the player's setting "Size of texts and buttons".</summary>
    [Wire]
    public float LargestSize { get; set; } = 1.3f;

    /// <summary>The size of texts and buttons that the player chose, 0.8 to 1.3.</summary>
    public static float PlayerSize
    {
        get => Host.Current.Get<Interface>().PlayerSize;
        set => Host.Current.Get<Interface>().PlayerSize = Math.Clamp(value, 0.8f, 1.3f);
    }

    /// <summary>
    /// Whether all visible pictures look as they will stay. New ones are painted over several frames, and late ones fade in.
    /// </summary>
    public static bool AllPainted
    {
        get
        {
            foreach (var canvas in Host.Current.Get<Interface>().Canvases)
            {
                if (canvas.Picture.Waits) return false;
            }
            return true;
        }
    }

    /// <summary>Window pixels of one canvas unit.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The size in canvas units.</summary>
    public Vector2 Size => Object.Rect?.Size ?? default;

    /// <summary>The canvas that this one is drawn with: the one around it, unless it has an order of its own.</summary>
    public Canvas Root => OwnOrder || Object.Rect?.Parent is not UiRect { Canvas: { } above } ? this : above.Root;

    internal CanvasPicture Picture { get; } = new();

    /// <summary>Whether the canvas has changed or moved since it was last drawn.</summary>
    internal bool Changed => Picture.Changed || Picture.Place != Transform.Version || Picture.Above != Above;

    /// <summary>The alpha of the groups around a canvas with its own order, which fades with them.</summary>
    internal float Above
    {
        get
        {
            float alpha = 1;
            for (var at = OwnOrder ? Object.Rect?.Parent as UiRect : null; at != null; at = at.Parent as UiRect)
            {
                if (at.Parts.Group is not { Enabled: true } group) continue;
                alpha *= group.Alpha;
                if (group.IgnoreParents) break;
            }
            return alpha;
        }
    }

    /// <summary>To be called when something on the canvas must be drawn again.</summary>
    public void Touch() => Object.Rect?.Touch();

    protected internal override void WhenEnabled()
    {
        Host.Current.Get<Interface>().Add(this);
        Touch();
    }

    protected internal override void WhenDisabled()
    {
        Host.Current.Get<Interface>().Remove(this);
        Touch();
    }

    /// <summary>Adapts the canvas to the size of the window and to the player's setting for texts and buttons.</summary>
    internal void Follow(Int2 window, float playerSize)
    {
        if (Target != null) window = Target.Size;
        if (Object.Rect is not { Parent: not UiRect } rect || (window == _window && playerSize == _playerSize)) return;
        (_window, _playerSize) = (window, playerSize);
        Scale = Target != null ? 1 : MathF.Min(window.X / Reference.X, window.Y / Reference.Y) * MathF.Min(playerSize, LargestSize);
        rect.Pivot = new(0.5f);
        rect.SizeDelta = (Vector2)window / Scale;
        rect.LocalScale = new(Scale, Scale, 1);
        rect.LocalPosition = new((Vector2)window / 2, 0);
    }

    void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        if (Object?.Scene == null) return;
        Host.Current.Get<Interface>().Sort();
        Touch();
    }
}

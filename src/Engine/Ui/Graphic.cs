namespace Engine;

/// <summary>What can be seen on a canvas.</summary>
public abstract class Graphic : Behaviour
{
    /// <summary>What is enlarged more than this looks blurred.</summary>
    const float MostStretch = 1.2f;

    /// <summary>
    /// A scale counts as resting when it has changed by no more than this share (Creep) in each of so many frames (Still). At the end of a
    /// slow motion single frames are alike: letters that were put on whole pixels only in those would tremble.
    /// </summary>
    const float Creep = 0.0005f;
    internal const int Still = 3;

    /// <summary>
    /// How near to the scale of a mesh it looks sharp; and how near two scales are the same, apart from rounding errors. Both are shares.
    /// </summary>
    const float Sharp = 0.004f, Same = 1e-5f;

    readonly UiMesh _mesh = new();
    Rect _builtBox;
    int _builtAtlas;
    bool _known;
    float _lastScale;
    int _movedIn;

    [Wire]
    public Color Color { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether it takes the pointer.</summary>
    [Wire]
    public bool Target { get; set => Set(ref field, value); }

    /// <summary>Whether it shows nothing and takes no room in a row while it is empty.</summary>
    [Wire]
    public bool Optional { get; set => Set(ref field, value); }

    /// <summary>Whether it has nothing to show.</summary>
    internal virtual bool Empty => false;

    /// <summary>The panel or button it stands on, whose sprite may say in which colour words and white signs stand there.</summary>
    [Wire]
    public Image? Ground { get; set => Set(ref field, value); }

    /// <summary>The sprite of the ground when this was built.</summary>
    protected ShapeSprite? GroundSprite { get; private set; }

    /// <summary>Whether it takes the colour that its ground gives.</summary>
    protected virtual bool Inked => false;

    /// <summary>What a control multiplies its colour with, by its state.</summary>
    internal Color Tint { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether it has the keyboard focus, which a frame shows.</summary>
    internal bool HasFocusRing { get; set => Set(ref field, value); }

    /// <summary>The colour in which it is drawn.</summary>
    protected Color Ink => (Inked && GroundSprite is { Ink.A: > 0 } ground ? ground.Ink : Color) * Tint;

    public List<MeshEffect> Effects { get; } = [];

    public UiRect Rect =>
        Object.Rect ?? throw new InvalidOperationException($"{Object.Path} has a {GetType().Name} and is not on a canvas.");

    /// <summary>Makes sure that its quads are built again.</summary>
    public void Redraw()
    {
        _known = false;
        if (Object?.Scene != null) Object.Rect?.Touch();
    }

    /// <summary>Makes the quads.</summary>
    protected abstract void Build(UiMesh mesh);

    /// <summary>Whether the pointer meets it; the point is in its own space and lies within its rectangle.</summary>
    protected internal virtual bool HitTest(Vector2 point) => Target;

    protected internal override void WhenEnabled() => Redraw();
    protected internal override void WhenDisabled() => Object.Rect?.Touch();

    protected void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        Redraw();
    }

    /// <summary>Its quads as they were last drawn.</summary>
    internal PlacedMesh Placed { get; } = new();

    /// <summary>Whether its quads are as they should be, but for the scale.</summary>
    internal bool IsBuilt(int atlas) =>
        _known && atlas == _builtAtlas && (Ground == null || Ground.Shown as ShapeSprite == GroundSprite);

    /// <summary>
    /// The quads for a scale. While that changes from frame to frame they are stretched, and what is new is made for the scale at
    /// which the motion most likely ends, so that no letter or picture is painted twice. Settled tells whether they are as they will
    /// stay.
    /// </summary>
    internal UiMesh Mesh(float scale, int atlas, out bool settled)
    {
        var box = Rect.Rect;
        var canvas = Rect.Canvas;
        float whole = canvas?.Scale ?? scale, resting = whole;
        if (MathF.Abs(scale - _lastScale) > Creep * scale) _movedIn = Clock.Frame;
        _lastScale = scale;
        settled = scale == whole || Clock.Frame - _movedIn >= Still;
        if (!settled && canvas != null)
        {
            resting = Rect.FindRestingScale(canvas);
            settled = resting != whole && MathF.Abs(scale - resting) <= Same * scale;
        }
        bool isSharp = !settled ? scale <= _mesh.Scale * MostStretch
            : scale == _mesh.Scale || scale != whole && MathF.Abs(scale - _mesh.Scale) <= Sharp * scale;
        if (isSharp && IsBuilt(atlas) && box == _builtBox) return _mesh;
        if (!settled) scale = resting * MathF.Ceiling(scale / (resting * MostStretch));   // one of few sizes, however it grows
        (_known, _builtBox, _builtAtlas, GroundSprite) = (true, box, atlas, Ground?.Shown as ShapeSprite);
        _mesh.Clear();
        _mesh.Scale = scale;
        if (!Optional || !Empty) Build(_mesh);
        _known &= !_mesh.Waits && !_mesh.Fades;
        if (HasFocusRing) DrawRing(_mesh, Rect.Rect);
        if (_mesh.Vertices.Count == 0) return _mesh;
        foreach (var effect in Effects) effect.Modify(_mesh.Vertices);
        return _mesh;
    }

    static void DrawRing(UiMesh mesh, Rect around)
    {
        const float apart = 6, width = 4.5f, corner = 27;
        var box = new Rect(around.Min - new Vector2(apart), around.Size + new Vector2(2 * apart));
        Palette.TryRead("Focus", out var color);
        mesh.Line(box, MathF.Min(corner, MathF.Min(box.Width, box.Height) / 2), width, color, color);
    }
}

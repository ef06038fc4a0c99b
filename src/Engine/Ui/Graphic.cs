namespace Engine;

/// <summary>A component that draws something on a canvas.</summary>
public abstract class Graphic : Behaviour
{
    /// <summary>By how much a mesh may be enlarged before it looks blurred.</summary>
    const float MostStretch = 1.2f;

    /// <summary>
    /// A scale counts as resting when it has changed by no more than this share (Creep) in each of so many frames (Still). One frame isn't
    /// enough: at the end of a slow motion, the scale stays the same in single frames, and letters that were put on whole pixels only in
    /// those would tremble.
    /// </summary>
    const float Creep = 0.0005f;
    internal const int Still = 3;

    /// <summary>
    /// How near a scale must be to that of a mesh for the mesh to look sharp; and how near two scales must be to count as the same, in
    /// spite of rounding errors. Both are shares.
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

    /// <summary>Whether the graphic takes the pointer.</summary>
    [Wire]
    public bool Target { get; set => Set(ref field, value); }

    /// <summary>Whether the graphic, while it is empty, shows nothing and takes no room in a row.</summary>
    [Wire]
    public bool Optional { get; set => Set(ref field, value); }

    /// <summary>Whether the graphic has nothing to show.</summary>
    internal virtual bool Empty => false;

    /// <summary>The panel or button that the graphic stands on. Its sprite may give texts and white icons another colour.</summary>
    [Wire]
    public Image? Ground { get; set => Set(ref field, value); }

    /// <summary>The sprite of the ground when the quads were last built.</summary>
    protected ShapeSprite? GroundSprite { get; private set; }

    /// <summary>Whether the graphic takes the colour that its ground gives.</summary>
    protected virtual bool Inked => false;

    /// <summary>The colour by which a control multiplies the graphic's own, depending on the control's state.</summary>
    internal Color Tint { get; set => Set(ref field, value); } = Color.White;

    /// <summary>Whether the graphic has the keyboard focus, which is shown by a frame around it.</summary>
    internal bool HasFocusRing { get; set => Set(ref field, value); }

    /// <summary>The colour in which the graphic is drawn.</summary>
    protected Color Ink => (Inked && GroundSprite is { Ink.A: > 0 } ground ? ground.Ink : Color) * Tint;

    public List<MeshEffect> Effects { get; } = [];

    public UiRect Rect =>
        Object.Rect ?? throw new InvalidOperationException($"{Object.Path} has a {GetType().Name} and is not on a canvas.");

    /// <summary>Makes sure that the quads are built again.</summary>
    public void Redraw()
    {
        _known = false;
        if (Object?.Scene != null) Object.Rect?.Touch();
    }

    /// <summary>Adds the quads of the graphic to the mesh.</summary>
    protected abstract void Build(UiMesh mesh);

    /// <summary>
    /// Whether the pointer meets the graphic at a point, which is in the graphic's own space and lies within its rectangle.
    /// </summary>
    protected internal virtual bool HitTest(Vector2 point) => Target;

    protected internal override void WhenEnabled() => Redraw();
    protected internal override void WhenDisabled() => Object.Rect?.Touch();

    protected void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        Redraw();
    }

    /// <summary>The quads as they were last drawn.</summary>
    internal PlacedMesh Placed { get; } = new();

    /// <summary>Whether the quads are up to date, apart from their scale.</summary>
    internal bool IsBuilt(int atlas) =>
        _known && atlas == _builtAtlas && (Ground == null || Ground.Shown as ShapeSprite == GroundSprite);

    /// <summary>
    /// Returns the quads for a scale. While the scale changes from frame to frame, existing quads are stretched, and new ones are made for
    /// the scale at which the motion most likely ends, so that no letter or picture is painted twice. <paramref name="settled"/> tells
    /// whether the quads are final.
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
        if (!settled) scale = resting * MathF.Ceiling(scale / (resting * MostStretch));   // one of few scales, so that it is seldom built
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

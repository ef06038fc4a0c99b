namespace Engine;

/// <summary>Words on a canvas. Tags in them change colour, size, weight and more; see <see cref="RichTextTags"/>.</summary>
public class Text : Graphic, ILayoutSized
{
    readonly RichText _rich = new();
    readonly TextLayout _layout = new();
    readonly TextPainter _painter = new();
    bool _shaped;
    float _broken = -1;

    [Wire]
    public string Value { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>The size of the letters in canvas units.</summary>
    [Wire]
    public float FontSize { get; set => Change(ref field, value); } = 24;

    [Wire]
    public Font? Font { get; set => Change(ref field, value); }

    [Wire]
    public Align Align { get; set => Set(ref field, value); } = Align.Left;

    /// <summary>Whether the text goes on in a new line where the width ends.</summary>
    [Wire]
    public bool Wrap { get; set => Change(ref field, value); }

    /// <summary>Whether the text becomes smaller until it fits into its rectangle.</summary>
    [Wire]
    public bool AutoSize { get; set => Change(ref field, value); }

    /// <summary>How small the text may become to fit, as a share of the font size.</summary>
    [Wire]
    public float SmallestShare { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>How many characters are shown; below 0 all of them. The fraction is how visible the next one is.</summary>
    [Wire]
    public float VisibleCharacters { get; set => Set(ref field, value); } = -1;

    /// <summary>The distance between lines, as a multiple of the font's own.</summary>
    [Wire]
    public float LineHeight { get; set => Change(ref field, value); } = 1;

    /// <summary>The colour of the outline; transparent for none.</summary>
    [Wire]
    public Color Outline { get; set => Set(ref field, value); }

    /// <summary>The width of the outline, as a share of the letters' size.</summary>
    [Wire]
    public float OutlineWidth { get; set => Set(ref field, value); } = 0.085f;

    [Wire]
    public ColorGradient? Gradient { get; set => Set(ref field, value); }
    [Wire]
    public bool UseGradient { get; set => Set(ref field, value); }

    /// <summary>Whether tags in the text have an effect; otherwise they are shown.</summary>
    [Wire]
    public bool Tags { get; set => Change(ref field, value); } = true;

    internal override bool Empty => Value == "";
    protected override bool Inked => true;

    internal Color Shown => Ink;
    internal Color ShownOutline => GroundSprite is { Ink.A: > 0 } ground ? ground.Outline : Outline;
    internal Font ShownFont => Font ?? Host.Current.Get<Fonts>().Default;
    internal RichText Rich => _rich;
    internal TextLayout Lines => _layout;

    /// <summary>The share of the font size at which the text is shown.</summary>
    internal float Fitted { get; private set; } = 1;

    /// <summary>The size that fits the text exactly: in one line or, if it wraps, in as many lines as its width asks for.</summary>
    public Vector2 PreferredSize => new(Measure(Axis.Horizontal).Preferred, Measure(Axis.Vertical).Preferred);

    public LayoutSize Measure(Axis axis)
    {
        Shape();
        Break(axis == Axis.Vertical && Wrap ? Rect.Size.X : float.PositiveInfinity);
        float size = MathF.Ceiling(axis == Axis.Horizontal ? _layout.Width : _layout.Height);
        return new(axis == Axis.Horizontal && Wrap ? 0 : AutoSize ? size * SmallestShare : size, size, 0);
    }

    /// <summary>What there is to read: the value without its tags.</summary>
    public string Plain
    {
        get
        {
            Shape();
            return _rich.Chars.ToString();
        }
    }

    /// <summary>The value of the link tag whose letters are lighter than usual, because the pointer is on them.</summary>
    public string? LitLink { get; set => Set(ref field, value); }

    /// <summary>Returns the value of the link tag at a point of the window; null if there is no link.</summary>
    public string? LinkAt(Vector2 point)
    {
        var local = Rect.ToLocal(new(point, 0));
        return Link(new(local.X, local.Y));
    }

    protected internal override bool HitTest(Vector2 point) => Target || Link(point) != null;

    string? Link(Vector2 local)
    {
        if (!Value.Contains("<link", StringComparison.Ordinal)) return null;
        Arrange();
        int glyph = TextPlaces.GlyphAt(this, local);
        return glyph < 0 ? null : _rich.Style(_layout.Glyphs[glyph].Style).Link;
    }

    protected override void Build(UiMesh mesh)
    {
        if (Value == "") return;
        Arrange();
        _painter.Paint(this, mesh);
    }

    /// <summary>Gives the letters their places in the rectangle as it is now.</summary>
    internal void Arrange()
    {
        Shape();
        var room = Rect.Size;
        Fitted = 1;
        Break(Wrap ? room.X : float.PositiveInfinity);
        if (!AutoSize || (Fits(room) && !_layout.BreaksWords)) return;
        if (Wrap) FitWrapped(room);
        else Fitted = Math.Clamp(MathF.Min(room.X / _layout.Width, room.Y / Needed), SmallestShare, 1);
    }

    /// <summary>The height without the air above the first line and below the last.</summary>
    float Needed => MathF.Max(1, _layout.Height - _layout.Leading);

    bool Fits(Vector2 room) => Needed * Fitted <= room.Y + 0.5f && _layout.Width * Fitted <= room.X + 0.5f;

    /// <summary>
    /// Finds the largest size at which the wrapped text fits without cutting a word. Only a word that is too long at any size may be cut.
    /// </summary>
    void FitWrapped(Vector2 room)
    {
        Break(room.X / SmallestShare);
        bool mayCut = _layout.BreaksWords;
        Break(room.X);
        if (mayCut && Fits(room)) return;
        float small = SmallestShare, large = 1;
        for (int i = 0; i < 7; i++)
        {
            Fitted = (small + large) / 2;
            Break(room.X / Fitted);
            if (Fits(room) && (mayCut || !_layout.BreaksWords)) small = Fitted; else large = Fitted;
        }
        Fitted = small;
        Break(room.X / Fitted);
    }

    void Shape()
    {
        if (_shaped) return;
        _shaped = true;
        _broken = -1;
        _rich.Read(Value, FontSize, Tags);
        _layout.Shape(_rich, ShownFont, FontSize, LineHeight, Sprites.Shape);
    }

    void Break(float width)
    {
        if (_broken == width) return;
        _broken = width;
        _layout.Break(width);
    }

    void Change<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        Reshape();
    }

    /// <summary>
    /// Makes sure that the letters are shaped again, because the text has changed, or the fonts that stand in for missing letters.
    /// </summary>
    internal void Reshape()
    {
        _shaped = false;
        Redraw();
        if (Object?.Rect is { } rect) Layout.Changed(rect);
    }
}

namespace Engine;

/// <summary>
/// Panels, buttons and bars: layers of rounded boxes from back to front. They have no size of their own and are crisp at
/// every one.
/// </summary>
public sealed class ShapeSprite : Sprite
{
    /// <summary>How far a button's face sinks when it is pressed.</summary>
    [Wire]
    public float Lip { get; set; }

    /// <summary>The colour of texts on this sprite. If it is transparent, texts keep their own colours.</summary>
    [Wire]
    public Color Ink { get; set; }

    /// <summary>The colour of the outline of these texts.</summary>
    [Wire]
    public Color Outline { get; set; }

    [Wire]
    public List<ShapeLayer> Layer { get; set; } = [];

    /// <summary>Whether the sprite is nearly white. It must not become lighter then, or it would vanish on a white card.</summary>
    internal bool IsPale =>
        Layer.FindLast(layer => layer.Shape == UiShape.Box)?.Color is { } face
            && Math.Min(face.R, Math.Min(face.G, face.B)) is > 0.8f and < 1;

    /// <summary>
    /// Returns a shape between two others, for a transition: this one fades in over the last layer of the
    /// other one, whose other layers fade out.
    /// </summary>
    public ShapeSprite Over(ShapeSprite ground, float share) => new()
    {
        Lip = Lip,
        Ink = Ink.A > 0 && ground.Ink.A > 0 ? Color.Lerp(ground.Ink, Ink, share) : Ink,
        Outline = Color.Lerp(ground.Outline, Outline, share),
        Layer =
        [
            .. ground.Layer.SkipLast(1).Select(layer => layer.Fade(1 - share)), ground.Layer[^1],
            .. Layer.Select(layer => layer.Over(ground.Layer[^1].Color, share)),
        ],
    };

    public override void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default)
    {
        foreach (var layer in Layer) layer.Draw(mesh, box, color, look);
    }
}

/// <summary>One shape of a sprite.</summary>
[Wire]
public sealed record ShapeLayer
{
    public UiShape Shape { get; set; }

    /// <summary>How far the layer's edges are inside those of the image; below 0, the layer sticks out.</summary>
    public Insets Inset { get; set; }

    /// <summary>The radius of the corners. It is at most half the shorter side, which makes pills and circles.</summary>
    public float Corner { get; set; }
    public Color Color { get; set; } = Color.White;

    /// <summary>The colour at the bottom of the layer. If it is transparent, the whole layer has the colour of its top.</summary>
    public Color Bottom { get; set; }

    /// <summary>The distance over which a shadow fades out.</summary>
    public float Soft { get; set; }

    /// <summary>The width of a line or ring, or the inner radius of an arc.</summary>
    public float Width { get; set; }

    /// <summary>The number of beams of rays, or the degrees of an arc.</summary>
    public float Amount { get; set; }

    /// <summary>Whether the layer goes down when the button is pressed.</summary>
    public bool Face { get; set; }

    /// <summary>Whether the layer keeps its own colour when the image is tinted.</summary>
    public bool Plain { get; set; }

    internal ShapeLayer Fade(float alpha) => this with { Color = Color.Fade(alpha), Bottom = Bottom.Fade(alpha) };

    /// <summary>Fades the layer in. A face begins with the colour of the face below it, all else begins transparent.</summary>
    internal ShapeLayer Over(Color ground, float share)
    {
        return this with { Color = Come(Color), Bottom = Come(Bottom) };

        Color Come(Color own) => own.A > 0 ? Color.Lerp(Face ? ground : own.Fade(0), own, share) : own;
    }

    public void Draw(UiMesh mesh, Rect image, Color tint, SpriteLook look)
    {
        var size = image.Size - Inset.Size;
        if (!Face && Soft == 0) size.Y -= look.PressDepth;                   // the button's sinking face covers the lower edge of the rest
        size = Vector2.Max(size, default);
        var box = new Rect(new Vector2(image.X + Inset.Left, image.Y + Inset.Bottom - (Face ? look.PressDepth : 0)), size);
        var ink = Plain ? new(1, 1, 1, tint.A) : tint;
        Color top = Color * ink, bottom = Bottom.A > 0 ? Bottom * ink : top;
        float corner = MathF.Min(look.Corner > 0 ? look.Corner : Corner, MathF.Min(size.X, size.Y) / 2);
        switch (Shape)
        {
            case UiShape.Line: mesh.Line(box, corner, Width, top, bottom); break;
            case UiShape.Ring: mesh.Ring(box, Width, look.Fill, top); break;
            case UiShape.Arc: mesh.Arc(box, Width, Amount, top); break;
            case UiShape.Rays: mesh.Rays(box, (int)Amount, corner, top); break;
            default: mesh.Box(box, corner, top, bottom, Soft, look.Effect); break;
        }
    }
}

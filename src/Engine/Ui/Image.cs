namespace Engine;

public enum ImageKind { Simple, Sliced, Tiled, Filled }

/// <summary>From where a filled image grows. A ring grows from its top whatever is said here.</summary>
public enum FillFrom { Left, Right, Bottom, Top }

/// <summary>A sprite, or a plain rounded box where there is none.</summary>
public class Image : Graphic, ILayoutSized
{
    /// <summary>How many seconds a late picture takes to fade in; and the shortest time that doesn't look like a jump.</summary>
    const float LateFade = 0.15f, ShortestFade = 0.05f;

    /// <summary>How long a window goes on moving after it was first drawn, in seconds.</summary>
    const float Opening = 0.11f;

    double _lackedSince, _lateSince = double.NegativeInfinity;
    float _fadeTime = LateFade;
    int _lackedIn;
    Sprite? _leaf;

    public Image() => Target = true;

    [Wire]
    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value) return;
            Wear(ref field, value);
            if (Object?.Rect is { } rect) Layout.Changed(rect);          // the layout may depend on the sprite's size
        }
    }

    /// <summary>The sprite that replaces the usual one while a control is in a certain state.</summary>
    internal Sprite? StateSprite { get; set => Wear(ref field, value); }

    internal Sprite? Shown => StateSprite ?? Sprite;

    /// <summary>How far a pressed button's face has gone down.</summary>
    internal float PressDepth { get; set => Set(ref field, value); }

    [Wire]
    public ImageKind Kind { get; set => Set(ref field, value); }

    /// <summary>The share that a filled image shows.</summary>
    [Wire]
    public float Fill { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    [Wire]
    public FillFrom From { get; set => Set(ref field, value); }

    /// <summary>Whether the image keeps the sprite's proportions, in the middle of the rectangle.</summary>
    [Wire]
    public bool KeepAspect { get; set => Set(ref field, value); } = true;

    /// <summary>Whether a picture stays until the next one is painted, for things that the player leafs through.</summary>
    [Wire]
    public bool KeepsPicture { get; set; }

    /// <summary>
    /// Whether the frame waits until the picture is painted. This is for a large picture that must not appear
    /// later than what is shown with it.
    /// </summary>
    [Wire]
    public bool AtOnce { get; set; }

    /// <summary>Whether a photograph fills the whole rectangle and is cropped. The picture of a thing always stays whole.</summary>
    [Wire]
    public bool Crop { get; set => Set(ref field, value); }

    /// <summary>Which part of a cropped photograph is shown, from 0 for its upper edge to 1 for its lower one.</summary>
    [Wire]
    public float Focus { get; set => Set(ref field, value); } = 0.5f;

    /// <summary>
    /// Which part of a photograph that is cropped at its sides is shown, from 0 for its left edge to 1 for its right one.
    /// </summary>
    [Wire]
    public float Side { get; set => Set(ref field, value); } = 0.5f;

    /// <summary>How near a cropped photograph is seen: 2 shows half of its width and height.</summary>
    [Wire]
    public float Near { get; set => Set(ref field, value); } = 1;

    /// <summary>Rounds the corners; half the size makes a circle.</summary>
    [Wire]
    public float Corner { get; set => Set(ref field, value); }

    [Wire]
    public UiLook Effect { get; set => Set(ref field, value); }

    /// <summary>
    /// The colour at the bottom, for a gradient that begins with the image's own colour at the top; transparent for a single colour.
    /// </summary>
    [Wire]
    public Color Bottom { get; set => Set(ref field, value); }

    internal override bool Empty => Sprite == null;

    protected override bool Inked => Shown is SvgSprite { IsSign: true };

    public LayoutSize Measure(Axis axis) => LayoutSize.Fixed(Sprite?.Size.Along(axis) ?? 0);

    /// <summary>Sets a sprite. If that is a shape, texts and icons on this image may take another colour.</summary>
    void Wear(ref Sprite? place, Sprite? value)
    {
        bool ground = place is ShapeSprite || value is ShapeSprite;
        Set(ref place, value);
        if (ground && Object is { Scene: not null, Rect.Canvas: { } canvas }) canvas.Root.Picture.Restyled = true;
    }

    /// <summary>Makes the rectangle as large as the sprite.</summary>
    public void FitToSprite()
    {
        if (Sprite is not { Size: { X: > 0 } size }) return;
        Rect.SetSize(Axis.Horizontal, size.X);
        Rect.SetSize(Axis.Vertical, size.Y);
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        _leaf = null;
    }

    protected override void Build(UiMesh mesh)
    {
        var box = Rect.Rect;
        if (box.Width <= 0 || box.Height <= 0 || Ink.A <= 0) return;
        Color? bottom = Bottom.A > 0 ? Bottom * Tint.Fade(Color.A) : null;
        mesh.AtOnce = AtOnce;
        if (Shown is not { } sprite) DrawBox(mesh, box, bottom);
        else Draw(mesh, box, sprite, bottom);
        if (KeepsPicture) Leaf(mesh, box, bottom);
        FadeIn(mesh);
    }

    void Draw(UiMesh mesh, Rect box, Sprite sprite, Color? bottom)
    {
        if (Kind == ImageKind.Tiled) Tile(mesh, box, sprite);
        else if (Kind == ImageKind.Filled) DrawFilled(mesh, box, sprite, bottom);
        else if (Crop && sprite.Opaque) sprite.Draw(mesh, box, Ink, new(Corner, Effect, Fill, bottom) { Part = Cut(box, sprite) });
        else sprite.Draw(mesh, Shaped(box, sprite), Ink, new(Corner, Effect, Fill, bottom) { PressDepth = PressDepth });
    }

    void Leaf(UiMesh mesh, Rect box, Color? bottom)
    {
        if (!mesh.HasMissingPicture) _leaf = Shown;
        else if (_leaf != null && _leaf != Shown)
        {
            mesh.HasMissingPicture = false;
            Draw(mesh, box, _leaf, bottom);
        }
    }

    /// <summary>
    /// Fades in a picture that comes later than what surrounds it. If the window around it is still opening,
    /// the fading ends together with that.
    /// </summary>
    void FadeIn(UiMesh mesh)
    {
        if (_lackedIn < Clock.Frame - 1) _lackedIn = 0;                  // while the image was out of sight, nobody waited for its picture
        if (mesh.HasMissingPicture) (_lackedSince, _lackedIn) = (_lackedIn == 0 ? Clock.Now : _lackedSince, Clock.Frame);
        else if (_lackedIn > 0) EndLack();
        float share = (float)(Clock.Now - _lateSince) / _fadeTime;
        if (share >= 1) return;
        mesh.Fades = true;
        mesh.Fade(share);
    }

    void EndLack()
    {
        if (_lackedSince < Clock.Now)
        {
            float left = Opening - (float)(Clock.Now - FindOpening());
            (_lateSince, _fadeTime) = (Clock.Now, left > 0 ? MathF.Max(left, ShortestFade) : LateFade);
        }
        _lackedIn = 0;
    }

    /// <summary>Returns when the window around the image was shown, which may be some frames before the window fills its lists.</summary>
    double FindOpening()
    {
        double since = _lackedSince;
        for (var at = Transform; at != null; at = at.Parent)
        {
            if (at.Object.Get<CanvasGroup>() is { ShownSince: var shown } && Clock.Now - shown < Opening) since = Math.Min(since, shown);
        }
        return since;
    }

    void DrawBox(UiMesh mesh, Rect box, Color? bottom)
    {
        if (Kind == ImageKind.Filled) box = Share(box);
        if (box.Width > 0 && box.Height > 0)
            mesh.Box(box, MathF.Min(Corner, MathF.Min(box.Width, box.Height) / 2), Ink, bottom ?? Ink, 0, Effect);
    }

    /// <summary>A picture is cut off; a shape, such as the bar of a progress, becomes shorter and keeps its round ends.</summary>
    void DrawFilled(UiMesh mesh, Rect box, Sprite sprite, Color? bottom)
    {
        var look = new SpriteLook(Corner, Effect, Fill, bottom);
        if (Fill <= 0) return;
        if (sprite is ShapeSprite shape)
        {
            bool round = shape.Layer.Exists(static layer => layer.Shape == UiShape.Ring);
            sprite.Draw(mesh, round ? box : Longer(Share(box), box), Ink, look);
            return;
        }
        box = Shaped(box, sprite);
        var shown = Share(box);
        var part = new Rect(
            (shown.X - box.X) / box.Width, (box.Max.Y - shown.Max.Y) / box.Height, shown.Width / box.Width, shown.Height / box.Height);
        sprite.Draw(mesh, shown, Ink, look with { Part = part });
    }

    Rect Share(Rect box) => From switch
    {
        FillFrom.Left => box with { Width = box.Width * Fill },
        FillFrom.Right => box with { X = box.X + box.Width * (1 - Fill), Width = box.Width * Fill },
        FillFrom.Bottom => box with { Height = box.Height * Fill },
        _ => box with { Y = box.Y + box.Height * (1 - Fill), Height = box.Height * Fill },
    };

    /// <summary>Returns the filled part of a bar, which is never shorter than the bar is thick.</summary>
    Rect Longer(Rect share, Rect box)
    {
        float width = MathF.Max(share.Width, MathF.Min(box.Height, box.Width));
        float height = MathF.Max(share.Height, MathF.Min(box.Width, box.Height));
        return new(From == FillFrom.Right ? box.Max.X - width : box.X, From == FillFrom.Top ? box.Max.Y - height : box.Y, width, height);
    }

    /// <summary>The largest part of a picture that has the shape of the box, in shares.</summary>
    Rect Cut(Rect box, Sprite sprite)
    {
        var share = box.Size / Vector2.Max(sprite.Size, Vector2.One);
        share /= MathF.Max(share.X, share.Y) * Near;
        return new((Vector2.One - share) * new Vector2(Side, Focus), share);
    }

    Rect Shaped(Rect box, Sprite sprite)
    {
        var size = sprite.Size;
        if (!KeepAspect || size.X <= 0 || size.Y <= 0) return box;
        float scale = MathF.Min(box.Width / size.X, box.Height / size.Y);
        return new(box.Center - size * scale / 2, size * scale);
    }

    void Tile(UiMesh mesh, Rect box, Sprite sprite)
    {
        var size = sprite.Size.X > 0 ? sprite.Size : new(64);
        for (float y = box.Max.Y; y > box.Y + 0.01f; y -= size.Y)
        {
            for (float x = box.X; x < box.Max.X - 0.01f; x += size.X)
            {
                var shown = new Vector2(MathF.Min(size.X, box.Max.X - x), MathF.Min(size.Y, y - box.Y));
                sprite.Draw(mesh, new(new Vector2(x, y - shown.Y), shown), Ink, new(0, Effect) { Part = new(default, shown / size) });
            }
        }
    }
}

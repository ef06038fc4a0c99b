using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The quads of one graphic in canvas units from its pivot, and which texture each run of them reads.</summary>
public sealed class UiMesh
{
    readonly List<(int FirstQuad, int Texture)> _runs = [];

    public List<UiVertex> Vertices { get; } = [];

    /// <summary>Window pixels of one unit, for what is drawn at its exact size.</summary>
    public float Scale { get; internal set; } = 1;

    /// <summary>Whether a letter or picture was not ready to be drawn, so that the mesh must be built again.</summary>
    internal bool Waits { get; set; }

    /// <summary>Whether the frame waits for the pictures of the mesh.</summary>
    internal bool AtOnce { get; set; }

    /// <summary>Whether a picture is missing at every size.</summary>
    internal bool HasMissingPicture { get; set; }

    /// <summary>Whether the mesh is fading in, so that it looks different in the next frame.</summary>
    internal bool Fades { get; set; }

    internal int Quads => Vertices.Count / 4;
    internal IReadOnlyList<(int FirstQuad, int Texture)> Runs => _runs;

    internal void Clear()
    {
        Vertices.Clear();
        _runs.Clear();
        Waits = HasMissingPicture = Fades = false;
    }

    /// <summary>A rounded rectangle, shaded from top to bottom; a soft one is a shadow.</summary>
    public void Box(Rect box, float corner, Color top, Color bottom, float soft = 0, UiLook look = UiLook.Plain) =>
        Quad(box, box, new() { Shape = UiShape.Box, Look = look, Corner = Sixteenths(corner), Soft = Sixteenths(soft) }, top, bottom);

    /// <summary>Only the edge of a rounded rectangle, drawn inwards.</summary>
    public void Line(Rect box, float corner, float width, Color top, Color bottom) =>
        Quad(box, box, new() { Shape = UiShape.Line, Corner = Sixteenths(corner), Amount = Sixteenths(width) }, top, bottom);

    /// <summary>Fills a rectangle but for a rounded hole in it.</summary>
    public void Hole(Rect box, Rect hole, float corner, Color color, float soft = 0) =>
        Quad(box, hole, new() { Shape = UiShape.Hole, Corner = Sixteenths(corner), Soft = Sixteenths(soft) }, color, color);

    /// <summary>A ring along the inside of a box; the share begins at the top and grows clockwise.</summary>
    public void Ring(Rect box, float width, float share, Color color) =>
        Quad(box, box, new() { Shape = UiShape.Ring, Corner = Sixteenths(width), Amount = Share(share) }, color, color);

    /// <summary>A piece of a ring around the top of a box, so many degrees wide.</summary>
    public void Arc(Rect box, float inner, float degrees, Color color) =>
        Quad(box, box, new() { Shape = UiShape.Arc, Corner = Sixteenths(inner), Amount = Share(degrees / 360) }, color, color);

    /// <summary>
    /// Beams of added light from a box's middle; with 0 beams, a glow. If <paramref name="dawn"/> is set, they only go upwards, and have
    /// their full strength from that height on.
    /// </summary>
    public void Rays(Rect box, int beams, float dawn, Color color) =>
        Quad(box, box, new() { Shape = UiShape.Rays, Amount = (ushort)beams, Corner = Sixteenths(dawn) }, color, color);

    /// <summary>A part of a texture (from 0 to 1, its first rows are the top), cut by a rounded box where one is given.</summary>
    public void Picture(
        Rect box, Rect part, int texture, Color top, Color bottom, Rect? cut = null, float corner = 0, UiLook look = UiLook.Plain)
    {
        if (_runs.Count == 0 || _runs[^1].Texture != texture) _runs.Add((Quads, texture));
        Quad(
            box, cut ?? new(box.Center, default), new() { Shape = UiShape.Picture, Look = look, Corner = Sixteenths(corner) }, top, bottom);
        var quad = CollectionsMarshal.AsSpan(Vertices)[^4..];
        quad[0].Uv = new(part.Min.X, part.Max.Y);
        quad[1].Uv = part.Min;
        quad[2].Uv = new(part.Max.X, part.Min.Y);
        quad[3].Uv = part.Max;
    }

    /// <summary>Adds four corners: lower left, upper left, upper right, lower right.</summary>
    void Quad(Rect box, Rect form, UiVertex vertex, Color32 top, Color32 bottom)
    {
        var (min, max, middle) = (box.Min, box.Max, form.Center);
        (vertex.HalfWidth, vertex.HalfHeight) = (Sixteenths(form.Width / 2), Sixteenths(form.Height / 2));
        Add(vertex, min, middle, bottom);
        Add(vertex, new(min.X, max.Y), middle, top);
        Add(vertex, max, middle, top);
        Add(vertex, new(max.X, min.Y), middle, bottom);
    }

    /// <summary>Multiplies the alpha of all quads.</summary>
    internal void Fade(float alpha)
    {
        foreach (ref var vertex in CollectionsMarshal.AsSpan(Vertices)) vertex.Color.A = (byte)(vertex.Color.A * alpha);
    }

    void Add(UiVertex vertex, Vector2 position, Vector2 middle, Color32 color)
    {
        vertex.Position = position;
        vertex.At = position - middle;
        vertex.Color = color;
        Vertices.Add(vertex);
    }

    internal static ushort Sixteenths(float value) => (ushort)Math.Clamp(value * 16 + 0.5f, 0, ushort.MaxValue);
    static ushort Share(float value) => (ushort)(Math.Clamp(value, 0, 1) * ushort.MaxValue);
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A run of quads that reads one texture.</summary>
public readonly record struct UiDraw(int Texture, int FirstQuad, int Quads);

/// <summary>All that the interface shows in a frame: four vertices a quad, from back to front.</summary>
public sealed class UiPicture
{
    List<UiVertex> _last = [];

    /// <summary>What it is drawn into; none: the window.</summary>
    public RenderTarget? Target { get; init; }

    public List<UiVertex> Vertices { get; private set; } = [];
    public List<UiDraw> Draws { get; } = [];

    /// <summary>Grows with every change; the device uploads the vertices anew only then.</summary>
    public int Version { get; set; }

    internal void Begin()
    {
        (Vertices, _last) = (_last, Vertices);
        Vertices.Clear();
        Draws.Clear();
        Version++;
    }

    /// <summary>A canvas that stays as it was.</summary>
    internal void Keep(CanvasPicture canvas)
    {
        var quads = CollectionsMarshal.AsSpan(_last).Slice(canvas.First, canvas.Quads * 4);
        canvas.First = Vertices.Count;
        Vertices.AddRange(quads);
    }

    /// <summary>A quad that reads no texture fits into every run.</summary>
    internal void Add(CanvasPicture canvas)
    {
        int first = canvas.First / 4;
        foreach (var (texture, quads) in canvas.Runs)
        {
            if (Draws.Count > 0 && (Draws[^1].Texture == texture || Draws[^1].Texture == 0 || texture == 0))
                Draws[^1] = Draws[^1] with { Texture = Math.Max(Draws[^1].Texture, texture), Quads = Draws[^1].Quads + quads };
            else Draws.Add(new(texture, first, quads));
            first += quads;
        }
    }
}

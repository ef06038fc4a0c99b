using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A run of quads that reads one texture.</summary>
/// <param name="Texture">The number of the texture; 0 for none.</param>
/// <param name="FirstQuad">Where the run begins in the whole picture.</param>
/// <param name="Alpha">
/// If it is below 1, the run is first drawn together with its neighbours of the same alpha, and then shown as one faded picture.
/// </param>
public readonly record struct UiDraw(int Texture, int FirstQuad, int Quads, float Alpha);

/// <summary>All that the interface shows in a frame: four vertices a quad, from back to front.</summary>
public sealed class UiPicture
{
    /// <summary>The target that the picture is drawn into; null for the window.</summary>
    public RenderTarget? Target { get; init; }

    public List<UiVertex> Vertices { get; } = [];
    public List<UiDraw> Draws { get; } = [];

    /// <summary>Grows with every change; the device uploads the vertices anew only then.</summary>
    public int Version { get; set; }

    /// <summary>How many vertices are up to date. Behind them, those of the last picture are still there.</summary>
    internal int End { get; private set; }

    internal void Begin()
    {
        (End, Version) = (0, Version + 1);
        Draws.Clear();
    }

    internal void Finish() => CollectionsMarshal.SetCount(Vertices, End);

    /// <summary>Leaves the next vertices as they were in the last picture.</summary>
    internal void Keep(int count) => End += count;

    /// <summary>Returns the next vertices, to be changed. They are still as they were in the last picture.</summary>
    internal Span<UiVertex> Next(int count)
    {
        End += count;
        if (Vertices.Count < End) CollectionsMarshal.SetCount(Vertices, End);
        return CollectionsMarshal.AsSpan(Vertices).Slice(End - count, count);
    }

    /// <summary>
    /// Adds the runs of a canvas, joined with each other where they can be: a quad that reads no texture fits into every run.
    /// </summary>
    internal void Add(CanvasPicture canvas)
    {
        int first = canvas.First / 4;
        foreach (var (texture, quads, alpha) in canvas.Runs)
        {
            if (Draws.Count > 0 && Draws[^1].Alpha == alpha && (Draws[^1].Texture == texture || Draws[^1].Texture == 0 || texture == 0))
                Draws[^1] = Draws[^1] with { Texture = Math.Max(Draws[^1].Texture, texture), Quads = Draws[^1].Quads + quads };
            else Draws.Add(new(texture, first, quads, alpha));
            first += quads;
        }
    }
}

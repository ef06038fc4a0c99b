using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A run of quads that reads one texture.</summary>
/// <param name="Texture">0: none.</param>
/// <param name="FirstQuad">Of the whole picture.</param>
/// <param name="Quads">How many.</param>
/// <param name="Alpha">Below 1 it is first put together with its neighbours of the same alpha, and shown as one picture.</param>
public readonly record struct UiDraw(int Texture, int FirstQuad, int Quads, float Alpha);

/// <summary>All that the interface shows in a frame: four vertices a quad, from back to front.</summary>
public sealed class UiPicture
{
    /// <summary>What it is drawn into; none: the window.</summary>
    public RenderTarget? Target { get; init; }

    public List<UiVertex> Vertices { get; } = [];
    public List<UiDraw> Draws { get; } = [];

    /// <summary>Grows with every change; the device uploads the vertices anew only then.</summary>
    public int Version { get; set; }

    /// <summary>How many vertices are as they should be; behind them those of the last picture still stand.</summary>
    internal int End { get; private set; }

    internal void Begin()
    {
        (End, Version) = (0, Version + 1);
        Draws.Clear();
    }

    internal void Finish() => CollectionsMarshal.SetCount(Vertices, End);

    /// <summary>The next vertices stay as they were in the last picture.</summary>
    internal void Keep(int count) => End += count;

    /// <summary>The next vertices, as they were in the last picture.</summary>
    internal Span<UiVertex> Next(int count)
    {
        End += count;
        if (Vertices.Count < End) CollectionsMarshal.SetCount(Vertices, End);
        return CollectionsMarshal.AsSpan(Vertices).Slice(End - count, count);
    }

    /// <summary>A quad that reads no texture fits into every run.</summary>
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

namespace Engine;

/// <summary>A run of quads that reads one texture.</summary>
public readonly record struct UiDraw(int Texture, int FirstQuad, int Quads);

/// <summary>All that the interface shows in a frame: four vertices a quad, from back to front.</summary>
public sealed class UiPicture
{
    public List<UiVertex> Vertices { get; } = [];
    public List<UiDraw> Draws { get; } = [];

    /// <summary>Grows with every change; the device uploads the vertices anew only then.</summary>
    public int Version { get; set; }
}

namespace Engine;

/// <summary>The finished quads of one canvas, kept until something on it changes.</summary>
sealed class CanvasPicture
{
    public bool Changed { get; set; } = true;
    public List<UiVertex> Vertices { get; } = [];
    public List<UiDraw> Draws { get; } = [];

    public void Clear()
    {
        Vertices.Clear();
        Draws.Clear();
    }

    /// <summary>The next quad reads this texture; 0: it reads none, so it fits into every run.</summary>
    public void Count(int texture)
    {
        int quad = Vertices.Count / 4;
        if (Draws.Count == 0)
        {
            Draws.Add(new(texture, quad, 1));
            return;
        }
        var last = Draws[^1];
        if (texture == 0 || last.Texture == 0 || last.Texture == texture)
            Draws[^1] = last with { Texture = Math.Max(last.Texture, texture), Quads = last.Quads + 1 };
        else Draws.Add(new(texture, quad, 1));
    }
}

namespace Engine;

/// <summary>Where the finished quads of one canvas lie in the interface's picture; they are kept until something on it changes.</summary>
sealed class CanvasPicture
{
    readonly List<(int Texture, int Quads)> _runs = [];

    public bool Changed { get; set; } = true;

    /// <summary>Some of its pictures are still to be painted.</summary>
    public bool Waits { get; set; }

    /// <summary>Its first vertex in the picture.</summary>
    public int First { get; set; }
    public int Quads { get; private set; }
    public List<(int Texture, int Quads)> Runs => _runs;

    public void Begin(int first)
    {
        _runs.Clear();
        (First, Quads, Changed, Waits) = (first, 0, false, false);
    }

    public void Count(int texture, int quads)
    {
        Quads += quads;
        if (_runs.Count > 0 && (texture == 0 || _runs[^1].Texture == 0 || _runs[^1].Texture == texture))
            _runs[^1] = (Math.Max(_runs[^1].Texture, texture), _runs[^1].Quads + quads);
        else _runs.Add((texture, quads));
    }
}

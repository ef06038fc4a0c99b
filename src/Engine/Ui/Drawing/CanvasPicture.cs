using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where the finished quads of one canvas lie in the interface's picture; they are kept until something on it changes.</summary>
sealed class CanvasPicture
{
    readonly List<(int Texture, int Quads, float Alpha)> _runs = [];
    int _version, _atlas;

    public bool Changed { get; set; } = true;

    /// <summary>The version of its canvas's place.</summary>
    public int Place { get; private set; }

    /// <summary>How far the groups around its canvas let it be seen.</summary>
    public float Above { get; set; } = 1;

    /// <summary>Some of its pictures are still to be painted, or fade in.</summary>
    public bool Waits { get; set; }

    /// <summary>A ground has another sprite, and what stands on it may take other colours.</summary>
    public bool Restyled { get; set; }

    /// <summary>Its first vertex in the picture.</summary>
    public int First { get; private set; }
    public int Quads { get; private set; }

    /// <summary>Tells each time that it is drawn from all others.</summary>
    public int Drawing { get; set; } = -1;
    public List<(int Texture, int Quads, float Alpha)> Runs => _runs;

    /// <summary>Answers whether what has not changed on it is still as it was the last time, and at the same place.</summary>
    public bool Begin(UiPicture picture, int place, int atlas)
    {
        bool holds = Stays(picture) && atlas == _atlas && !Restyled;
        _runs.Clear();
        (First, _version, _atlas, Place, Quads) = (picture.End, picture.Version, atlas, place, 0);
        Changed = Waits = Restyled = false;
        return holds;
    }

    /// <summary>Nothing on it has changed, and nothing before it has become longer or shorter.</summary>
    public bool TryStay(UiPicture picture)
    {
        if (!Stays(picture)) return false;
        _version = picture.Version;
        picture.Next(Quads * 4);
        return true;
    }

    /// <summary>Not since its canvas is hidden.</summary>
    public bool IsIn(UiPicture picture) => _version == picture.Version;

    bool Stays(UiPicture picture) => First == picture.End && _version == picture.Version - 1;

    /// <summary>The texture that all quads from this one on read; below 0: there are several, or a picture that fades.</summary>
    public int TextureFrom(int quad) =>
        quad == Quads ? 0 : _runs[^1].Quads >= Quads - quad && _runs[^1].Alpha == 1 ? _runs[^1].Texture : -1;

    public void Count(int texture, int quads, float alpha = 1)
    {
        Quads += quads;
        var runs = CollectionsMarshal.AsSpan(_runs);
        if (!runs.IsEmpty && runs[^1].Alpha == alpha && (texture == 0 || runs[^1].Texture == 0 || runs[^1].Texture == texture))
            runs[^1] = (Math.Max(runs[^1].Texture, texture), runs[^1].Quads + quads, alpha);
        else _runs.Add((texture, quads, alpha));
    }
}

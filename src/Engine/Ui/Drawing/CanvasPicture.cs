using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where the finished quads of one canvas lie in the interface's picture; they are kept until something on it changes.</summary>
sealed class CanvasPicture
{
    readonly List<(int Texture, int Quads, float Alpha)> _runs = [];
    int _version, _atlas;

    public bool Changed { get; set; } = true;

    /// <summary>The version of its canvas's transform when it was drawn.</summary>
    public int Place { get; private set; }

    /// <summary>The alpha of the groups around its canvas when it was drawn.</summary>
    public float Above { get; set; } = 1;

    /// <summary>Whether some of its pictures are still being painted, or fade in.</summary>
    public bool Waits { get; set; }

    /// <summary>Whether a panel or button has got another sprite, so that what stands on it may take other colours.</summary>
    public bool Restyled { get; set; }

    /// <summary>The first vertex of the canvas in the picture of the interface.</summary>
    public int First { get; private set; }
    public int Quads { get; private set; }

    /// <summary>A number that is new each time the canvas is drawn.</summary>
    public int Drawing { get; set; } = -1;
    public List<(int Texture, int Quads, float Alpha)> Runs => _runs;

    /// <summary>
    /// Begins to draw the canvas again. Returns whether its unchanged parts are still as they were the last time, at the same place.
    /// </summary>
    public bool Begin(UiPicture picture, int place, int atlas)
    {
        bool holds = Stays(picture) && atlas == _atlas && !Restyled;
        _runs.Clear();
        (First, _version, _atlas, Place, Quads) = (picture.End, picture.Version, atlas, place, 0);
        Changed = Waits = Restyled = false;
        return holds;
    }

    /// <summary>
    /// Keeps the quads of a canvas on which nothing has changed. Returns false when those before it have become longer or shorter.
    /// </summary>
    public bool TryStay(UiPicture picture)
    {
        if (!Stays(picture)) return false;
        _version = picture.Version;
        picture.Next(Quads * 4);
        return true;
    }

    /// <summary>Whether its quads are in the picture; they aren't while its canvas is hidden.</summary>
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

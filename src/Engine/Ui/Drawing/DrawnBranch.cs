namespace Engine;

/// <summary>
/// Remembers how a rectangle and all below it were last drawn, so that they needn't be looked at while nothing changes there.
/// </summary>
sealed class DrawnBranch
{
    int _contentVersion = -1, _version, _drawing, _first;
    Matrix3x2 _plane;
    Rect _box;
    View _view;

    /// <summary>The box around everything that is out of sight. Only set for a branch that shows nothing.</summary>
    public Extent Hidden { get; private set; }
    public int Quads { get; private set; }

    /// <summary>The texture that all quads of the branch read; below 0 if they read several.</summary>
    public int Texture { get; private set; }

    /// <summary>Remembers the state before the branch is drawn, since drawing may change it once more.</summary>
    public void Begin(UiRect rect, in View view, int drawing, int first) =>
        (_contentVersion, _version, _view, _drawing, _first) = (rect.ContentVersion, rect.Version, view, drawing, first);

    public void End(UiRect rect, int quads, int texture, in Extent hidden)
    {
        (Quads, Texture) = (quads, texture);
        if (quads == 0) (_plane, _box, Hidden) = (rect.Plane, rect.Rect, hidden);
    }

    /// <summary>Keeps the branch as it was last drawn. Returns false if something has changed, so that it must be drawn again.</summary>
    public bool TryStay(UiRect rect, in View view, int last, int drawing, int first)
    {
        if (_drawing != last || _first != first || Texture < 0) return false;
        if (_contentVersion != rect.ContentVersion || _version != rect.Version || view != _view) return false;
        _drawing = drawing;
        return true;
    }

    /// <summary>
    /// Keeps a branch of which nothing was visible, if that is still so, though it may have moved. Returns false if it must be drawn again.
    /// </summary>
    public bool TryHide(UiRect rect, in View view)
    {
        if (Quads > 0 || _contentVersion != rect.ContentVersion || view.Alpha != _view.Alpha || rect.Rect != _box) return false;
        var plane = rect.Plane;
        var hidden = Hidden.Moved(plane.Translation - _plane.Translation);
        if (plane.X != _plane.X || plane.Y != _plane.Y || hidden.Reaches(Extent.Of(view.Window))) return false;
        (Hidden, _plane) = (hidden, plane);
        return true;
    }
}

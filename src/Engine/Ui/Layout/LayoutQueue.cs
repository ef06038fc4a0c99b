namespace Engine;

/// <summary>The rectangles whose layout must be looked at before the next picture.</summary>
sealed class LayoutQueue
{
    const int MostRounds = 4;

    readonly HashSet<UiRect> _changed = [], _roots = [];

    public static LayoutQueue Current => Host.Current.Get<LayoutQueue>();

    public void Add(UiRect rect) => _changed.Add(rect);

    /// <summary>
    /// Lays out all changed rectangles. One round may make another one necessary, for instance with a fitter inside a frame that follows
    /// its size.
    /// </summary>
    public void Run()
    {
        for (int round = 0; round < MostRounds && _changed.Count > 0; round++)
        {
            foreach (var rect in _changed)
            {
                if (rect.Object.ActiveInTree) _roots.Add(Highest(rect));
                else if (rect.Parent is UiRect { Object.ActiveInTree: true, Parts.IsPlain: false } left) _roots.Add(Highest(left));
            }
            _changed.Clear();
            foreach (var root in _roots) Layout.Rebuild(root);
            _roots.Clear();
        }
    }

    /// <summary>
    /// Returns the rectangle that must be laid out again with all below it: the highest one that is reached from the changed one through
    /// parents that place or measure their children, or have changed as well.
    /// </summary>
    UiRect Highest(UiRect rect)
    {
        var top = rect;
        for (var at = rect.Parent as UiRect; at != null; at = at.Parent as UiRect)
        {
            if (_changed.Contains(at)) top = at;
            else if (at.Parts.IsPlain) break;
            else top = at;
        }
        return top;
    }
}

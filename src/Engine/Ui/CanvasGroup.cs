namespace Engine;

/// <summary>Fades everything below its object, and decides whether it takes the pointer and can be used.</summary>
public sealed class CanvasGroup : Behaviour
{
    [Wire]
    public float Alpha { get; set => Set(ref field, value); } = 1;

    /// <summary>Whether buttons and fields in the group can be used.</summary>
    [Wire]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>Whether the pointer is stopped here; otherwise it meets what lies behind.</summary>
    [Wire]
    public bool BlocksPointer { get; set => Set(ref field, value); } = true;

    /// <summary>Whether groups further up have no effect here.</summary>
    [Wire]
    public bool IgnoreParents { get; set => Set(ref field, value); }

    /// <summary>Which quads showed the group when it was last drawn.</summary>
    internal DrawnGroup Drawn { get; set; }
    internal StillPicture? Still { get; private set; }

    /// <summary>
    /// From now on, shows a still picture of what the group showed last, whatever happens to the objects below it: a popup can be cleared
    /// away while it still fades.
    /// </summary>
    public void Freeze()
    {
        if (Still == null) TryTake(Drawn);
    }

    /// <summary>
    /// Makes this group show a frozen picture of what another group of its canvas showed last, so that the other one can show something
    /// else at once. Returns false when there was nothing to be seen.
    /// </summary>
    public bool TryFreeze(CanvasGroup other)
    {
        if (!TryTake(other.Drawn)) return false;
        Changed();
        return true;
    }

    public void Thaw()
    {
        if (Still == null) return;
        (Still, Drawn) = (null, default);
        Changed();
    }

    internal double ShownSince { get; private set; }

    protected internal override void WhenEnabled()
    {
        ShownSince = Clock.Now;
        Changed();
    }

    protected internal override void WhenDisabled() => Changed();

    bool TryTake(in DrawnGroup drawn)
    {
        if (drawn.Quads == 0 || Object.Rect?.Canvas?.Root is not { Sheet: null } canvas) return false;
        var ui = Host.Current.Get<Interface>();
        if (!StillPicture.CanTake(ui, canvas.Picture, drawn)) return false;
        Still = new(ui, canvas.Picture, drawn);
        return true;
    }

    void Changed()
    {
        Object.Rect?.Touch();
        if (!Interactable) RefreshControls();
    }

    void RefreshControls()
    {
        if (Object is not { ActiveInTree: true }) return;
        using var loan = ListPool<Selectable>.Get(out var controls);
        GetAllInChildren(controls);
        foreach (var control in controls) control.Refresh();
    }

    void Set<T>(ref T place, T value)
    {
        if (EqualityComparer<T>.Default.Equals(place, value)) return;
        place = value;
        if (Object?.Scene != null) Object.Rect?.Touch();
    }
}

/// <summary>Shows what is below its object only within its rectangle; the pointer too meets it only there.</summary>
public sealed class Clip : Behaviour
{
    protected internal override void WhenEnabled() => Object.Rect?.Touch();
    protected internal override void WhenDisabled() => Object.Rect?.Touch();
}

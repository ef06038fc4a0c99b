namespace Engine;

/// <summary>
/// An effect beside a graphic: it changes the corners that the graphic draws, each time it is drawn anew.
/// </summary>
public abstract class MeshEffect : Behaviour
{
    public Graphic? Graphic => Get<Graphic>();

    /// <param name="vertices">Four a quad, in canvas units from the pivot.</param>
    public abstract void Modify(List<UiVertex> vertices);

    /// <summary>To be called when the effect's values have changed.</summary>
    protected void Redraw()
    {
        if (Object != null) Graphic?.Redraw();
    }

    protected internal override void WhenEnabled()
    {
        if (Graphic is not { } graphic) return;
        graphic.Effects.Add(this);
        graphic.Redraw();
    }

    protected internal override void WhenDisabled()
    {
        if (Graphic is not { } graphic) return;
        graphic.Effects.Remove(this);
        graphic.Redraw();
    }
}

namespace Engine;

/// <summary>
/// Changes the corners that a graphic draws, each time it is drawn anew: four vertices a quad, in canvas units from the pivot.
/// </summary>
public interface IMeshEffect
{
    void Modify(List<UiVertex> vertices);
}

/// <summary>An effect beside the graphic that it changes.</summary>
public abstract class MeshEffect : Behaviour, IMeshEffect
{
    public Graphic? Graphic => Get<Graphic>();

    public abstract void Modify(List<UiVertex> vertices);

    /// <summary>The effect's values changed.</summary>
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

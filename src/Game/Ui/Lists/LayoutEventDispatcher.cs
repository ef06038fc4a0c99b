namespace Utils.Layout.VirtualLayout;

/// <summary>Updates a list in each frame, except while its viewport is hidden.</summary>
public sealed class LayoutEventDispatcher : Behaviour
{
    DynamicVirtualLayout? _layout;

    public void Init(DynamicVirtualLayout layout) => _layout = layout;

    /// <summary>
    /// Updates the list at once. This is for lists that must be complete in the first picture: new components get no frame of their own
    /// before it.
    /// </summary>
    public void Fill() => _layout?.Update();

    /// <summary>Updates the list after its content has been scrolled in this frame.</summary>
    protected override void EveryFrameLate() => Fill();
}

public abstract class DynamicVirtualLayout
{
    LayoutEventDispatcher? _dispatcher;

    public virtual void Update() { }

    protected void CreateDispatcher(SceneObject parent)
    {
        if (_dispatcher.Alive()) return;
        _dispatcher = parent.Add<LayoutEventDispatcher>();
        _dispatcher.Init(this);
    }
}

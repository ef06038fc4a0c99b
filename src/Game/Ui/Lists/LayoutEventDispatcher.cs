namespace Utils.Layout.VirtualLayout;

/// <summary>Gives a list its frames; while its viewport is hidden it gets none.</summary>
public sealed class LayoutEventDispatcher : Behaviour
{
    DynamicVirtualLayout? _layout;

    public void Init(DynamicVirtualLayout layout) => _layout = layout;

    /// <summary>For a list that has to stand in its first picture: what is new has no frame of its own before that.</summary>
    public void Fill() => _layout?.Update();

    /// <summary>After the content was scrolled.</summary>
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

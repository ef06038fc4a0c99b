namespace Hollowmere;

/// <summary>Runs the application: creates it together with this object, updates it every frame and disposes of it at the end.</summary>
public abstract class ApplicationComponent<T> : Behaviour where T : CommonApplication, new()
{
    public T? Application { get; private set; }

    protected override void WhenCreated()
    {
        Scenes.Keep(Object);
        Application = new T();
        Application.Inject(this);
    }

    protected override void EveryFrame() => Application?.TickUpdate();

    protected override void WhenDestroyed() => Application?.Dispose();
}

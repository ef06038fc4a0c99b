namespace Hollowmere;

/// <summary>Gives the application its life in the engine: from this object's creation to its end, a tick each frame.</summary>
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

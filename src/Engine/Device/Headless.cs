namespace Engine;

/// <summary>A game without a window: everything but the pixels.</summary>
public static class Headless
{
    public static HeadlessGame Start(string content, int width = 1280, int height = 720) =>
        new(new HeadlessDevice(width, height), content);
}

/// <summary>Plays a game from a test.</summary>
public sealed class HeadlessGame : IDisposable
{
    const float Frame = 1 / 60f;

    readonly Host _host;
    readonly SynchronizationContext _thread;
    int _awaited;

    internal HeadlessGame(HeadlessDevice device, string content)
    {
        (Device, _host) = (device, new Host(device, content));
        _thread = SynchronizationContext.Current!;
        Host.Time = new FrameClock(_host.Loop);
        _host.Loop.Awaiting = Await;
        _host.Loop.Begins += LeaveTime;
    }

    public HeadlessDevice Device { get; }

    public void Run(float seconds)
    {
        for (int left = (int)MathF.Ceiling(seconds / Frame - 0.001f); left > 0; left--) Loop.Frame(Frame);
    }

    /// <summary>Takes steps as play scripts have them, until they are done or one of them fails.</summary>
    public void Play(params ReadOnlySpan<string> steps)
    {
        var script = PlayScript.Begin(string.Join('\n', steps!));
        while (!script.Done) Loop.Frame(Frame);
        EngineObject.Destroy(script.Object);
        if (script.Problem != "") throw new InvalidOperationException(script.Problem);
    }

    public void Tap(string locator) => Play($"tap {locator}");

    /// <summary>Returns the first component of this type in any scene, or null.</summary>
    public T? Find<T>() where T : class => Scenes.FindAll<T>().FirstOrDefault();

    void Await(Task work)
    {
        _awaited++;
        // Continuations run in the order in which they were added. This one comes last, so that the game hears of the result first.
        _thread.Post(
            _ => work.ContinueWith(_ => _thread.Post(_ => _awaited--, null), TaskContinuationOptions.ExecuteSynchronously), null);
    }

    /// <summary>
    /// Frames follow each other at once, but while the game waits for another thread, they take as long as on a screen. So an answer of the
    /// server takes about as many frames as for players.
    /// </summary>
    void LeaveTime()
    {
        if (_awaited > 0) _host.Loop.AwaitPost(TimeSpan.FromSeconds(Frame));
    }

    public void Dispose() => _host.Dispose();
}

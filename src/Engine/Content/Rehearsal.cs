namespace Engine;

/// <summary>
/// Reading a template for the first time is mostly the runtime's work: it loads and compiles the classes. A game without a window
/// does that on another core and is thrown away; the real one finds everything ready.
/// </summary>
public static class Rehearsal
{
    /// <summary>Begins with what is needed first.</summary>
    public static void Read(string content, params string[] templates) => Aside(() =>
    {
        using var game = Headless.Start(content);
        Host.Problem = static (_, _) => { };                             // the real game tells them
        foreach (string template in templates) Assets.Find<SceneObject>(template);
    });

    /// <summary>Work that nobody waits for. Without a core to spare it would only be in the way.</summary>
    public static void Aside(Action work)
    {
        if (Environment.ProcessorCount > 2)
            _ = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}

namespace Engine;

/// <summary>
/// Reads templates in advance, in a game without a window that is thrown away afterwards. The real game then reads them faster, since the
/// runtime has already loaded and compiled their classes, which takes most of the time.
/// </summary>
public static class Warmup
{
    /// <summary>Reads these templates in the background, in this order.</summary>
    public static void Read(string content, params string[] templates) => RunInBackground(() =>
    {
        using var game = Headless.Start(content);
        Host.Problem = static (_, _) => { };                             // the real game reports the problems of these templates
        foreach (string template in templates) Assets.Find<SceneObject>(template);
    });

    /// <summary>
    /// Runs work that nobody waits for on a thread of its own. On a machine without a core to spare it isn't done: it would slow down the
    /// game.
    /// </summary>
    public static void RunInBackground(Action work)
    {
        if (Environment.ProcessorCount > 2)
            _ = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}

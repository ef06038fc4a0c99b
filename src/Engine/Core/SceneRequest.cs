using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A request for a scene, which opens at the end of the frame.</summary>
public sealed class SceneRequest
{
    readonly TaskCompletionSource<Scene> _finished = new(TaskCreationOptions.RunContinuationsAsynchronously);

    internal SceneRequest(string name, bool replaces) => (Name, Replaces) = (name, replaces);

    public string Name { get; }
    internal bool Replaces { get; }

    public bool Loaded => Scene != null;
    public Scene? Scene { get; private set; }
    public float Progress => Loaded ? 1 : 0;

    /// <summary>Ends when the scene is open. Routines wait for it with <c>Wait.For(request.Task)</c>.</summary>
    public Task<Scene> Task => _finished.Task;

    public TaskAwaiter<Scene> GetAwaiter() => _finished.Task.GetAwaiter();

    internal void Finish(Scene scene)
    {
        Scene = scene;
        _finished.SetResult(scene);
    }

    internal void Fail(string problem)
    {
        Host.Problem(problem, null);
        _finished.SetException(new ContentException(problem));
        _ = _finished.Task.Exception;                                    // marks the failure as observed, since it was reported already
    }
}

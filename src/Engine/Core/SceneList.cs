/*
 * Keeps the open scenes of a game and opens requested ones. A request waits in a queue until
 * Change takes it out; the objects of its template then move into a new scene, and the request is
 * finished or failed. The list holds a scene from the constructor on, and Active is in it. Kept
 * stays outside, so replacing the scenes doesn't clear it.
 */
namespace Engine;

public sealed class SceneList
{
    readonly List<Scene> _scenes = [];
    readonly Queue<SceneRequest> _coming = new();

    public SceneList() => _scenes.Add(Active);

    public Scene Active { get; private set; } = new("");
    internal Scene Kept { get; } = new("kept");
    public IReadOnlyList<Scene> All => _scenes;

    internal SceneRequest Request(string name, bool replace)
    {
        var request = new SceneRequest(name, replace);
        _coming.Enqueue(request);
        return request;
    }

    /// <summary>Opens the requested scenes at the end of the frame, when no callback runs that could still need what is removed.</summary>
    internal void Change()
    {
        // The count is taken once, so a request made while a scene opens waits for the next call.
        for (int left = _coming.Count; left > 0; left--) Open(_coming.Dequeue());
    }

    internal void Remove(Scene scene)
    {
        scene.Clear();
        _scenes.Remove(scene);
        if (scene != Active) return;
        if (_scenes.Count == 0) _scenes.Add(new Scene(""));
        Active = _scenes[0];
    }

    internal void Clear()
    {
        foreach (var scene in _scenes) scene.Clear();
        Kept.Clear();
    }

    void Open(SceneRequest request)
    {
        var templates = Host.Current.Get<Templates>();
        var root = templates.Find(request.Name)?.Root;
        if (templates.FindMissing(request.Name) is { } lack)
            throw new UnplayableException($"A part of the game is damaged. {lack.File}, line {lack.Line}: {lack.Text}");
        if (root == null)
        {
            request.Fail($"There is no scene '{request.Name}'.{Suggestion.For(request.Name, templates.Names)}");
            return;
        }
        templates.Forget(request.Name);                                  // the scene gets the template's objects, not a copy of them
        var scene = new Scene(request.Name);
        var old = request.Replaces ? _scenes.ToArray() : [];
        // The new scene is listed and active before the old ones go; otherwise Remove would put in
        // an unnamed scene after the last of them.
        _scenes.Add(scene);
        if (request.Replaces) Active = scene;
        foreach (var one in old) Remove(one);
        scene.TakeChildren(root.Transform);
        Host.Current.Get<Claims>().Forget();
        request.Finish(scene);
    }
}

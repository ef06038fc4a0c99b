namespace Hollowmere.Presentation;

/// <summary>
/// Scenery that takes a while to build and needs no player. The first scene builds it behind its picture, while the server is
/// at work; the scene that shows it takes it over.
/// </summary>
sealed class PreparedScenery
{
    readonly Dictionary<SceneObject, SceneObject> _ready = [];

    public void Prepare(SceneObject template)
    {
        if (_ready.ContainsKey(template)) return;
        var made = EngineObject.Clone(template);
        Scenes.Keep(made);
        _ready[template] = made;
    }

    public void Take(SceneObject template, Transform parent)
    {
        if (_ready.Remove(template, out var made) && made.Alive()) made.Transform.SetParent(parent, keepWorld: false);
        else EngineObject.Clone(template, parent);
    }

    /// <summary>Destroys the prepared scenery, because another scene is shown instead.</summary>
    public void Discard()
    {
        foreach (var made in _ready.Values.Where(static made => made.Alive())) EngineObject.Destroy(made);
        _ready.Clear();
    }
}

/// <summary>Prepares the world behind the first picture, while the server gets ready.</summary>
public sealed class SceneryPreparation : Behaviour
{
    [Wire] List<SceneObject> _templates = [];

    /// <summary>The next scenes, whose files are read in advance.</summary>
    [Wire] List<string> _scenes = [];

    protected override void WhenStarted() => Run(Prepare());

    IEnumerator<Wait> Prepare()
    {
        foreach (var template in _templates)
        {
            yield return Wait.Frame;
            Host.Current.Get<PreparedScenery>().Prepare(template);
        }
        yield return Wait.Frame;
        Terrain.BuildAll();
        foreach (string scene in _scenes)
        {
            yield return Wait.Frame;
            Assets.Find<SceneObject>(scene);
        }
    }
}

/// <summary>The place of scenery that may have been prepared.</summary>
public sealed class SceneryPlace : Behaviour
{
    [Wire] SceneObject _template = null!;

    protected override void WhenCreated() => Host.Current.Get<PreparedScenery>().Take(_template, Transform);
}

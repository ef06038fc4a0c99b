namespace Hollowmere.World;

/// <summary>One look of the whole world, as events name it.</summary>
[Wire]
public sealed class MaterialConfig
{
    public const string DefaultName = "default";

    public string Name { get; private set; } = DefaultName;

    /// <summary>Which of their colours the models wear.</summary>
    public string Season { get; private set; } = "";

    /// <summary>Its light, its water and its weather.</summary>
    public SceneObject? Look { get; private set; }

    public void SetEnabled(bool enabled)
    {
        if (Look != null) Look.Active = enabled;
        if (enabled) Host.Current.Get<Meshes>().Season = Season;
    }
}

/// <summary>Gives the world the look that a running event asks for, and its own when that has expired.</summary>
public sealed class MaterialConfigSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] List<MaterialConfig> _configs = [];

    readonly List<EventData> _events = [];
    string _current = "";

    protected override void WhenStarted() => FollowEvents();

    protected override void EveryFrame()
    {
        if (UpdateState.LowPriorityPrimeUpdate) FollowEvents();
    }

    protected override void WhenDestroyed() => ChangeMaterialConfig(MaterialConfig.DefaultName);

    void FollowEvents()
    {
        _events.Clear();
        Context.GetModel<IEventModel>().GetEvents(_events);
        string? wanted = null;
        foreach (var data in _events)
            if (data.Definition.MaterialConfigName is { Length: > 0 } name && data.Activity.IsRunning(Context.ServerTime)) wanted ??= name;
        ChangeMaterialConfig(wanted ?? MaterialConfig.DefaultName);
    }

    void ChangeMaterialConfig(string name)
    {
        if (name == _current) return;
        _current = name;
        if (_configs.Find(config => config.Name == _current) is not { } found)
        {
            Log.Warning($"Missing material config '{name}'!", nameof(MaterialConfig));
            return;
        }
        foreach (var config in _configs) config.SetEnabled(false);
        found.SetEnabled(true);
    }
}

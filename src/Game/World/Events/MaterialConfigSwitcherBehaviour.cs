namespace Hollowmere.World;

/// <summary>A look of the whole world. Events refer to it by its name.</summary>
[Wire]
public sealed class MaterialConfig
{
    public const string DefaultName = "default";

    public string Name { get; private set; } = DefaultName;

    /// <summary>The season for which the models choose their colours.</summary>
    public string Season { get; private set; } = "";

    /// <summary>Contains the light, the water and the weather.</summary>
    public SceneObject? Look { get; private set; }

    public void SetEnabled(bool enabled)
    {
        if (Look != null) Look.Active = enabled;
        if (enabled) Host.Current.Get<Meshes>().Season = Season;
    }
}

/// <summary>Gives the world the look that a running event asks for, or else the default one.</summary>
public sealed class MaterialConfigSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] public List<MaterialConfig> Configs { get; private set; } = [];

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
            if (data.Definition.MaterialConfigName is { Length: > 0 } name && data.Activity.IsValid(Context.ServerTime)) wanted ??= name;
        ChangeMaterialConfig(wanted ?? MaterialConfig.DefaultName);
    }

    void ChangeMaterialConfig(string name)
    {
        if (name == _current) return;
        _current = name;
        if (Configs.Find(config => config.Name == _current) is not { } found)
        {
            Log.Warning($"Missing material config '{name}'!", nameof(MaterialConfig));
            return;
        }
        foreach (var config in Configs) config.SetEnabled(false);
        found.SetEnabled(true);
    }
}

namespace Engine;

/// <summary>
/// A place from which the main camera can look. The camera moves to the one with the highest priority, within <see cref="Blend"/> seconds.
/// </summary>
public sealed class VirtualCamera : Behaviour
{
    [Wire] int _priority;

    public int Priority
    {
        get => _priority;
        set { _priority = value; Join(); }
    }

    [Wire]
    public float Blend { get; set; } = 0.5f;

    [Wire]
    public float Fov { get; set; } = 30;

    protected internal override void WhenEnabled() => Join();

    protected internal override void WhenDisabled() => Host.Current.Get<WorldState>().Virtual.Remove(this);

    void Join()
    {
        if (!ActiveAndEnabled) return;
        var all = Host.Current.Get<WorldState>().Virtual;
        all.Remove(this);
        int at = all.FindIndex(other => other._priority > _priority);
        all.Insert(at < 0 ? all.Count : at, this);
    }
}

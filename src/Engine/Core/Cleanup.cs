namespace Engine;

/// <summary>
/// What an object has begun, such as listening to an event, each with the action that ends it, so that nothing outlives the object.
/// </summary>
public sealed class Cleanup
{
    readonly Dictionary<object, Action> _endings = [];

    /// <param name="what">What has begun. If it is added again, only the last action runs.</param>
    /// <param name="end">The action that ends it. It also runs if that has already ended in another way, and must do no harm then.</param>
    public void Add(object what, Action end) => _endings[what] = end;

    public void End()
    {
        foreach (var end in _endings.Values) end();
        _endings.Clear();
    }
}

namespace Engine;

/// <summary>What somebody has begun, each with the way to end it, so that nothing outlives him.</summary>
public sealed class Beginnings
{
    readonly Dictionary<object, Action> _endings = [];

    /// <param name="what">Ends once, however often it has begun.</param>
    /// <param name="end">Harmless when it has ended already.</param>
    public void Add(object what, Action end) => _endings[what] = end;

    public void End()
    {
        foreach (var end in _endings.Values) end();
        _endings.Clear();
    }
}

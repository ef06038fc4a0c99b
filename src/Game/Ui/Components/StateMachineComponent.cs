namespace Hollowmere.Ui;

/// <summary>The named states of a view. The code chooses one; the template defines what it shows, hides and colours.</summary>
public sealed class StateMachineComponent : Behaviour
{
    internal const string LogTag = "StateMachine";

    [Wire] List<HierarchyState> _mainStates = [];

    string _state = "";

    public string GetState() => _state;
    public bool IsStateActive(string value) => _state == value;
    public HierarchyState? FindState(string stateName) => _mainStates.Find(state => state.Name == stateName);

    public void CheckAndSetState(string stateName)
    {
        if (_state != stateName) SetState(stateName);
    }

    /// <summary>Applies all entries with this name, one after the other.</summary>
    public void SetState(string stateName)
    {
        _state = stateName;
        if (FindState(stateName) == null) Log.Error($"State not found. stateName={stateName}", LogTag);
        foreach (var state in _mainStates)
        {
            if (state.Name == stateName) state.Apply(Object.Name);
        }
    }
}

/// <summary>One state of a view. Objects that the state both hides and shows are shown.</summary>
[Wire]
public sealed class HierarchyState
{
    List<SceneObject> _objectsToEnable = [], _objectsToDisable = [];
    List<Selectable> _selectablesToEnable = [], _selectablesToDisable = [];
    List<GraphicsColorizer> _graphicsToColorize = [];

    public string Name { get; private set; } = "Default";

    /// <param name="owner">The name of the view, for log messages.</param>
    internal void Apply(string owner)
    {
        Change(_objectsToDisable, owner, static one => one.Active = false);
        Change(_objectsToEnable, owner, static one => one.Active = true);
        Change(_selectablesToEnable, owner, static one => one.Interactable = true);
        Change(_selectablesToDisable, owner, static one => one.Interactable = false);
        foreach (var group in _graphicsToColorize)
            Change(group.GraphicsToColorize, owner, graphic => graphic.Color = group.Color, "Graphics to colorize");
    }

    /// <summary>
    /// Changes all parts that still exist. Destroyed parts are only logged, so that the others don't keep their old state.
    /// </summary>
    void Change<T>(List<T> parts, string owner, Action<T> change, string what = "Object") where T : EngineObject
    {
        foreach (var part in parts)
        {
            if (part.Alive()) change(part);
            else Log.Error($"{what} not found! state={Name} go={owner}", StateMachineComponent.LogTag);
        }
    }
}

[Wire]
public sealed class GraphicsColorizer
{
    public Color Color { get; private set; } = Color.White;
    public List<Graphic> GraphicsToColorize { get; private set; } = [];
}

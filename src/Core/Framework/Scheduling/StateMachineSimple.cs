namespace Corvane.Common.Utils;

public delegate void StateEnter();
public delegate void StateUpdate(float deltaTime);
public delegate void StateExit();
public delegate void StateChanged(int stateId);

/// <summary>A state machine whose states are known by the method that enters them.</summary>
public sealed class StateMachineSimple
{
    const string Unmapped = "[StateMachine] Error: This state is not mapped, you must map all states";

    readonly record struct State(int Id, StateEnter StateEnter, StateUpdate? StateUpdate, StateExit? StateExit);

    readonly Dictionary<StateEnter, int> _stateToId = [];
    readonly Dictionary<int, State> _idToState = [];
    int _currentStateId;
    State _currentState;

    public event StateChanged? OnStateChanged;

    /// <summary>The states get the ids 0, 1, 2 … in the order in which they are mapped.</summary>
    public void MapState(StateEnter stateEnter, StateUpdate? stateUpdate = null, StateExit? stateExit = null)
    {
        int id = _stateToId.Count;
        _stateToId.Add(stateEnter, id);
        _idToState.Add(id, new State(id, stateEnter, stateUpdate, stateExit));
    }

    /// <summary>Leaves the current state, even if it is the same, and enters the new one.</summary>
    public void SwitchToState(StateEnter stateEnter)
    {
        if (!_stateToId.ContainsKey(stateEnter)) Log.Error(Unmapped);
        _currentState.StateExit?.Invoke();
        _currentStateId = _stateToId[stateEnter];
        _currentState = _idToState[_currentStateId];
        OnStateChanged?.Invoke(_currentStateId);
        stateEnter();
    }

    public void Update(float deltaTime) => _currentState.StateUpdate?.Invoke(deltaTime);

    public StateEnter GetCurrentState() => GetStateById(_currentStateId);

    public StateEnter GetStateById(int id)
    {
        if (!_idToState.ContainsKey(id)) Log.Error($"{Unmapped}, state id:{id}");
        return _idToState[id].StateEnter;
    }

    public int GetStateId(StateEnter stateEnter)
    {
        if (!_stateToId.ContainsKey(stateEnter)) Log.Error($"{Unmapped}, state:{stateEnter}");
        return _stateToId[stateEnter];
    }
}

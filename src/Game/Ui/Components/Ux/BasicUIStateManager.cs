namespace Corvane.Common.UxLibrary;

/// <summary>Several panels in the same place, of which only the one of the current state is open.</summary>
[Wire]
public sealed class BasicUIStateManager
{
    List<BasicCustomNamedUIState> _states = [];

    public void ChangeState(string stateName)
    {
        foreach (var state in _states)
        {
            if (state.Name == stateName) state.Enter();
            else state.Exit();
        }
    }
}

/// <summary>A panel that is open as long as its state is the current one.</summary>
[Wire]
public sealed class BasicCustomNamedUIState
{
    UiRect _mainHolder = null!;

    public string Name { get; private set; } = "";

    public void Enter() => _mainHolder.ActivateObject();
    public void Exit() => _mainHolder.DeactivateObject();
}

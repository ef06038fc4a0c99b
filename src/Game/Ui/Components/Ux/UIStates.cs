namespace Corvane.Common.UxLibrary;

/// <summary>One of several views in the same place.</summary>
public abstract class BaseUIState
{
    public abstract void Enter();
    public abstract void Exit();
}

/// <summary>The view that is open while no named view is open.</summary>
[Wire]
public sealed class BasicDefaultNamedUIState : BaseUIState
{
    UiRect _mainHolder = null!;

    public override void Enter() => _mainHolder.ActivateObject();
    public override void Exit() => _mainHolder.DeactivateObject();
}

/// <summary>A view that is open as long as its state is the current one.</summary>
[Wire]
public sealed class BasicCustomNamedUIState : BaseUIState
{
    UiRect _mainHolder = null!;

    public string Name { get; private set; } = "";

    public override void Enter() => _mainHolder.ActivateObject();
    public override void Exit() => _mainHolder.DeactivateObject();
}

/// <summary>Several views in the same place, of which only that of the current state is open.</summary>
[Wire]
public sealed class BasicUIStateManager
{
    BasicDefaultNamedUIState _defaultState = new();
    List<BasicCustomNamedUIState> _customStates = [];

    /// <summary>Opens the view of that name or, if there is none, the default one.</summary>
    public void Initialize(string stateName)
    {
        BaseUIState current = _customStates.Find(one => one.Name == stateName) ?? (BaseUIState)_defaultState;
        foreach (var state in _customStates.Prepend<BaseUIState>(_defaultState))
        {
            if (state != current) state.Exit();
        }
        current.Enter();
    }
}

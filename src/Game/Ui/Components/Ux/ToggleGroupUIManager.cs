namespace Corvane.Common.UxLibrary;

/// <summary>A group of buttons of which one is selected, or none until the player has selected one.</summary>
[Wire]
public sealed class ToggleGroupUIManager
{
    List<BaseToggleUIController> _toggleButtons = [];

    BaseToggleUIController? _current;
    Action<int>? _changeToggleAction;

    /// <summary>Sets up the buttons.</summary>
    /// <param name="changeToggleAction">Receives the index of each button that the player selects.</param>
    /// <param name="selected">The index of the button that is selected at first; -1 for none.</param>
    public void Initialize(Action<int> changeToggleAction, int selected = -1)
    {
        for (int i = 0; i < _toggleButtons.Count; i++) _toggleButtons[i].Initialize(i, this);
        (_current, _changeToggleAction) = (_toggleButtons.ElementAtOrDefault(selected), changeToggleAction);
        _current?.SetSelectedState();
    }

    /// <summary>Sets up buttons that are not listed in the template.</summary>
    public void Initialize(IEnumerable<BaseToggleUIController> toggleButtons, Action<int> changeToggleAction, int selected)
    {
        _toggleButtons = [.. toggleButtons];
        Initialize(changeToggleAction, selected);
    }

    public void ChangeState(BaseToggleUIController controller)
    {
        if (controller == _current) return;
        _current?.SetUnselectedState();
        _current = controller;
        controller.SetSelectedState();
        _changeToggleAction?.Invoke(controller.Index);
    }
}

/// <summary>Shows whether the button on the same object is the selected one of its group.</summary>
public abstract class BaseToggleUIController : Behaviour
{
    public int Index { get; private set; }

    public void Initialize(int index, ToggleGroupUIManager manager)
    {
        Index = index;
        SetUnselectedState();
        Get<Button>()?.SetOnClickListener(() => manager.ChangeState(this));
    }

    public abstract void SetSelectedState();
    public abstract void SetUnselectedState();
}

/// <summary>Shows some objects while the button is selected, and others while it is not.</summary>
public sealed class ToggleUIController : BaseToggleUIController
{
    [Wire] List<SceneObject> _selectedComponents = [];
    [Wire] List<SceneObject> _unselectedComponents = [];

    public override void SetSelectedState() => Show(selected: true);
    public override void SetUnselectedState() => Show(selected: false);

    void Show(bool selected)
    {
        foreach (var one in _unselectedComponents) one.Active = !selected;
        foreach (var one in _selectedComponents) one.Active = selected;
    }
}

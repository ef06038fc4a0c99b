namespace Hollowmere.World;

/// <summary>A building that answers taps.</summary>
public abstract class BuildingBaseBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    Action? _onClickAction;

    /// <summary>In place of what a tap usually does; none brings that back.</summary>
    public void SetClickAction(Action? action) => _onClickAction = action;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnBuildingClick();
    }

    /// <summary>Also from its marker.</summary>
    public void OnBuildingClick()
    {
        if (!IsInteractionPossible()) return;
        if (_onClickAction != null) _onClickAction();
        else BuildingClickAction();
    }

    protected virtual bool IsInteractionPossible() => true;
    protected abstract void BuildingClickAction();
}

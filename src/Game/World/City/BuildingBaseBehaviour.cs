namespace Hollowmere.World;

/// <summary>A building that can be clicked.</summary>
public abstract class BuildingBaseBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    Action? _onClickAction;

    /// <summary>Replaces what a click usually does; null restores that.</summary>
    public void SetClickAction(Action? action) => _onClickAction = action;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnBuildingClick();
    }

    /// <summary>Called by a click on the building or on its marker.</summary>
    public void OnBuildingClick()
    {
        if (!IsInteractionPossible()) return;
        if (_onClickAction != null) _onClickAction();
        else BuildingClickAction();
    }

    protected virtual bool IsInteractionPossible() => true;
    protected abstract void BuildingClickAction();
}

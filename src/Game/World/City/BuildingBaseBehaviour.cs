using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>A building that answers taps.</summary>
public abstract class BuildingBaseBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnBuildingClick();
    }

    /// <summary>Also from its marker.</summary>
    public void OnBuildingClick()
    {
        if (IsInteractionPossible()) BuildingClickAction();
    }

    protected virtual bool IsInteractionPossible() => true;
    protected abstract void BuildingClickAction();
}

namespace Hollowmere.World;

/// <summary>A plot for one building, which can be clicked.</summary>
public abstract class ParcelBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnParcelClick();
    }

    protected abstract void OnParcelClick();
}

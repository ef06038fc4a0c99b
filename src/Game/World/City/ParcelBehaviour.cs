namespace Hollowmere.World;

/// <summary>Ground for one building, which answers taps.</summary>
public abstract class ParcelBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnParcelClick();
    }

    protected abstract void OnParcelClick();
}

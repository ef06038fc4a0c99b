namespace Hollowmere.World;

/// <summary>Handles the clicks on a vehicle, or on any part of a train.</summary>
public class VehicleInstanceBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    Action? _callOnClick;

    public void Init(Action callOnClick) => _callOnClick = callOnClick;

    public void OnPointerClick(PointerEvent e) => _callOnClick?.Invoke();
}

namespace Hollowmere.World;

/// <summary>Handles the clicks on any part of a train.</summary>
public sealed class TrainInstanceBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    Action? _callOnClick;

    public TrainManagerBehaviour? TrainManager { get; private set; }

    public void Init(TrainManagerBehaviour trainManager, Action callOnClick) => (TrainManager, _callOnClick) = (trainManager, callOnClick);

    public void OnPointerClick(PointerEvent e) => _callOnClick?.Invoke();
}

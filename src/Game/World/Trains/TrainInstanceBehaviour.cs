namespace Hollowmere.World;

/// <summary>Takes the taps on a train, wherever it is touched.</summary>
public sealed class TrainInstanceBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    Action? _callOnClick;

    public TrainManagerBehaviour? TrainManager { get; private set; }

    public void Init(TrainManagerBehaviour trainManager, Action callOnClick) => (TrainManager, _callOnClick) = (trainManager, callOnClick);

    public void OnPointerClick(PointerEvent e) => _callOnClick?.Invoke();
}

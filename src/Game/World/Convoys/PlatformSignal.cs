namespace Hollowmere.World;

/// <summary>A signal that is red while a train is at the platform. It is not shown before the platform has a track.</summary>
public sealed class PlatformSignal : OrvelKestraBehavior<PresentationContext>
{
    const int Unbuilt = 2;

    [Wire] MeshSwitcherBehaviour _lights = null!;

    ConvoyAssignment? _platform;

    /// <summary>The way to the platform at the older station.</summary>
    AIAssignmentBehaviour? _way;
    NavigationLocationPoint? _stop;
    bool _isBuilt;
    int _level = -1;

    bool IsTaken => _stop == null ? Context.GetManager<StationAssignmentManager>()!.AssignedCount(_platform!) > 0 : !_stop.IsRailFree;

    protected override void WhenCreated() => (_platform, _way) = (GetInParents<ConvoyAssignment>(), GetInParents<AIAssignmentBehaviour>());

    protected override void WhenStarted() =>
        _stop = _way == null ? null
            : GetInParents<NavigationManagerBehaviour>()!.Paths.FindClosestLocationPoint(_way.StopPoints[0].Transform.Position);

    protected override void EveryFrame()
    {
        if (!UpdateState.MediumPriorityPrimeUpdate) return;
        if (Context.GetModel<IPlayerModel>().Level is var level && level != _level) (_level, _isBuilt) = (level, _platform?.IsAvailable() ?? _way!.IsAvailable);
        int light = !_isBuilt ? Unbuilt : IsTaken ? 1 : 0;
        if (light != _lights.Index) _lights.SelectMesh(light);
    }
}

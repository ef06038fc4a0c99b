namespace Hollowmere.World;

/// <summary>A signal that is red while a train is at the platform. It is not shown before the platform has a track.</summary>
public sealed class PlatformSignal : OrvelKestraBehavior<PresentationContext>
{
    const int Unbuilt = 2;

    [Wire] MeshSwitcherBehaviour _lights = null!;

    ConvoyAssignment _platform = null!;
    bool _isBuilt;
    int _level = -1;

    protected override void WhenCreated() => _platform = GetInParents<ConvoyAssignment>()!;

    protected override void EveryFrame()
    {
        if (!UpdateState.MediumPriorityPrimeUpdate) return;
        if (Context.GetModel<IPlayerModel>().Level is var level && level != _level) (_level, _isBuilt) = (level, _platform.IsAvailable());
        int light = !_isBuilt ? Unbuilt : Context.GetManager<StationAssignmentManager>()!.AssignedCount(_platform) > 0 ? 1 : 0;
        if (light != _lights.Index) _lights.SelectMesh(light);
    }
}

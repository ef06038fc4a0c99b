namespace Hollowmere.World;

/// <summary>Red while a train stands at the platform. Where there is no track yet, there is none.</summary>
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

namespace Hollowmere.World;

/// <summary>Red while a train stands at the platform.</summary>
public sealed class PlatformSignal : OrvelKestraBehavior<PresentationContext>
{
    [Wire] MeshSwitcherBehaviour _lights = null!;

    ConvoyAssignment _platform = null!;

    protected override void WhenCreated() => _platform = GetInParents<ConvoyAssignment>()!;

    protected override void EveryFrame()
    {
        int light = Context.GetManager<StationAssignmentManager>()!.AssignedCount(_platform) > 0 ? 1 : 0;
        if (light != _lights.Index) _lights.SelectMesh(light);
    }
}

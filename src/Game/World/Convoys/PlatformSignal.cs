namespace Hollowmere.World;

/// <summary>Red while a train stands at the platform. Where there is no track yet, there is none.</summary>
public sealed class PlatformSignal : OrvelKestraBehavior<PresentationContext>
{
    const int Unbuilt = 2;

    [Wire] MeshSwitcherBehaviour _lights = null!;

    ConvoyAssignment _platform = null!;

    protected override void WhenCreated() => _platform = GetInParents<ConvoyAssignment>()!;

    protected override void EveryFrame()
    {
        if (!UpdateState.MediumPriorityPrimeUpdate) return;
        int light = !_platform.IsAvailable() ? Unbuilt : Context.GetManager<StationAssignmentManager>()!.AssignedCount(_platform) > 0 ? 1 : 0;
        if (light != _lights.Index) _lights.SelectMesh(light);
    }
}

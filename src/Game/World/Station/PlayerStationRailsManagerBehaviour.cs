namespace Hollowmere.World;

/// <summary>Shows as many tracks at the station as the player's level allows.</summary>
public sealed class PlayerStationRailsManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] MeshSwitcherBehaviour? _meshSwitcher;

    /// <summary>Takes over the rails of another look of the station.</summary>
    public void Init(MeshSwitcherBehaviour meshSwitcher)
    {
        _meshSwitcher = meshSwitcher;
        RefreshRails();
    }

    public void RefreshRails() =>
        _meshSwitcher?.SelectMesh(
            Context.Definitions.GetPlayerStationUnlockedRailsPerLevel(Context.GetModel<IPlayerModel>().Level).Visuals);

    protected override void WhenEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => RefreshRails());
        RefreshRails();
    }
}

/// <summary>A place on a platform that becomes available together with its tracks. Before that, nobody stands there.</summary>
public sealed class PlayerStationPlatformBehaviour : WhistleSpawnSpot
{
    [Wire] public int RailsCountToUnlockPlatform { get; private set; } = 1;

    public override bool IsAvailable => base.IsAvailable
        && Context.Definitions.GetPlayerStationUnlockedRailsPerLevel(Context.GetModel<IPlayerModel>().Level).RailsCount
            >= RailsCountToUnlockPlatform;
}

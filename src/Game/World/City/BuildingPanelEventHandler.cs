/*
 * Blocks input on construction and listens for three kinds of finished event. The first to arrive,
 * whichever building it concerns, ends the wait through Finish, which cleans up and then calls
 * back. Disposing earlier cleans up without a callback.
 */
namespace Hollowmere.World;

/// <summary>Disables the player's interactions until a building has been created, upgraded or levelled up, then calls back once.</summary>
public sealed class BuildingPanelEventHandler : IDisposable
{
    readonly Cleanup _cleanup = new();
    readonly PresentationContext _context;
    readonly bool _holdsWorld;

    /// <summary>
    /// Doubles as the sign that the handler is still waiting: Dispose sets it to null, and a second
    /// Dispose then does nothing.
    /// </summary>
    Action<CityBuildingBehaviour>? _onAnimationFinished;

    public BuildingPanelEventHandler(PresentationContext context, Action<CityBuildingBehaviour> onAnimationFinished)
    {
        (_context, _onAnimationFinished) = (context, onAnimationFinished);
        // Read before input is disabled below. If a filter is already active, this handler neither
        // disables nor enables anything.
        _holdsWorld = !context.Input.IsInteractionFilterActive();
        _cleanup.Register<CityBuildingAnimations.CreateAnimationFinishedEvent>(context, OnCreated);
        _cleanup.Register<CityBuildingAnimations.UpgradeAnimationFinishedEvent>(context, OnUpgraded);
        _cleanup.Register<CityBuildingAnimations.LevelUpAnimationFinishedEvent>(context, OnLeveledUp);
        if (_holdsWorld) context.Input.DisableUserInteractions();
    }

    public void Dispose()
    {
        if (_onAnimationFinished == null) return;
        _onAnimationFinished = null;
        _cleanup.End();
        if (_holdsWorld) _context.Input.EnableUserInteractions();
    }

    void OnCreated(CityBuildingAnimations.CreateAnimationFinishedEvent e) => Finish(e.Building);
    void OnUpgraded(CityBuildingAnimations.UpgradeAnimationFinishedEvent e) => Finish(e.Building);
    void OnLeveledUp(CityBuildingAnimations.LevelUpAnimationFinishedEvent e) => Finish(e.Building);

    void Finish(CityBuildingBehaviour building)
    {
        // Copied first because Dispose clears the field; input is back on when the callback runs.
        var finished = _onAnimationFinished;
        Dispose();
        finished?.Invoke(building);
    }
}

/*
 * Declares the messages that CityBuildingBehaviour prepares when an animation starts and triggers
 * when it ends, so a newer animation replaces the pending one; BuildingPanelEventHandler waits for
 * the create, upgrade and level-up messages.
 */
namespace Hollowmere.World;

/// <summary>The events that are raised when an animation of a building has ended.</summary>
public static class CityBuildingAnimations
{
    public readonly record struct SelectAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
    public readonly record struct CreateAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
    public readonly record struct UpgradeAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
    public readonly record struct LevelUpAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
    public readonly record struct RotateAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
    public readonly record struct ToStashAnimationFinishedEvent(CityBuildingBehaviour Building) : IEvent;
}

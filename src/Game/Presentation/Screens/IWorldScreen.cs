namespace Hollowmere.Presentation;

/// <summary>A view of the world whose camera features may lead.</summary>
public interface IWorldScreen
{
    /// <summary>None while the world is not there.</summary>
    CameraBehaviour? MainCamera { get; }
}

namespace Hollowmere.Presentation;

/// <summary>A view of the world whose camera can be moved by features.</summary>
public interface IWorldScreen
{
    /// <summary>Null while the world is not loaded.</summary>
    CameraBehaviour? MainCamera { get; }
}

namespace Hollowmere.Presentation;

/// <summary>A place on a map at which something may stand.</summary>
public interface IMapLocation
{
    int LocationId { get; }

    /// <summary>What the camera looks at to show it.</summary>
    Transform CameraTarget { get; }

    /// <summary>Looks anew at what stands there.</summary>
    void Init();

    /// <summary>Shows what stands there, as a tap does.</summary>
    void OpenLocation();

    void SetClickInteraction(bool value);
}

/// <summary>The small station of a region.</summary>
public interface IMapStationBuilding
{
    Transform Transform { get; }
    bool Interactable { get; set; }
}

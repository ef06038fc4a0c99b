namespace Hollowmere.Presentation;

/// <summary>Creates and removes the markers of objects in the world. Does nothing while there is no layer for markers.</summary>
public sealed class MarkerManager : ManagerBase<MarkerManagerBehaviour>
{
    internal List<HudArea> HudAreas { get; } = [];

    /// <summary>Creates the marker of an object. If the object already has a marker, that is set up again.</summary>
    /// <returns>Null if the object already has a marker of another class.</returns>
    public T? Create<T>(Transform forTransform, params object[] args) where T : Marker =>
        Exists() ? ActiveBehaviour!.CreateMarker<T>(forTransform, args) : null;

    public void Remove(Transform forTransform)
    {
        if (Exists()) ActiveBehaviour!.DestroyMarker(forTransform);
    }

    /// <summary>
    /// Called just before another place is shown without a curtain that hides the change, so that the markers fade with the old place.
    /// </summary>
    public void LeavePlace()
    {
        if (Exists()) ActiveBehaviour!.LeavePlace();
    }

    public bool Exists() => ActiveBehaviour.Alive();
    public bool IsActive() => Exists() && ScreenPartFader.IsShown(ActiveBehaviour!.Object);

    /// <summary>Shows or hides all markers.</summary>
    public void SetActive(bool value)
    {
        if (Exists()) ScreenPartFader.Show(ActiveBehaviour!.Object, value);
    }
}

public sealed partial class PresentationContext
{
    public MarkerManager Markers => GetManager<MarkerManager>()!;
}

namespace Hollowmere.Presentation;

/// <summary>Gives things of the world their markers. Without a layer for them there are none.</summary>
public sealed class MarkerManager : ManagerBase<MarkerManagerBehaviour>
{
    internal List<HudArea> HudAreas { get; } = [];

    /// <summary>A thing has one marker: where it has it already, that one is set up anew.</summary>
    /// <returns>None when the marker that it has is of another class.</returns>
    public T? Create<T>(Transform forTransform, params object[] args) where T : Marker =>
        Exists() ? ActiveBehaviour!.CreateMarker<T>(forTransform, args) : null;

    public void Remove(Transform forTransform)
    {
        if (Exists()) ActiveBehaviour!.DestroyMarker(forTransform);
    }

    /// <summary>Just before another place is shown without a curtain: they fade as that does.</summary>
    public void LeavePlace()
    {
        if (Exists()) ActiveBehaviour!.LeavePlace();
    }

    public bool Exists() => ActiveBehaviour.Alive();
    public bool IsActive() => Exists() && PartOfScreen.IsShown(ActiveBehaviour!.Object);

    /// <summary>Shows or hides all of them.</summary>
    public void SetActive(bool value)
    {
        if (Exists()) PartOfScreen.Show(ActiveBehaviour!.Object, value);
    }
}

public sealed partial class PresentationContext
{
    public MarkerManager Markers => GetManager<MarkerManager>()!;
}

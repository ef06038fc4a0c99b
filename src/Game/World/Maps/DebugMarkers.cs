namespace Hollowmere.World;

static class DebugMarkers
{
    /// <summary>Tells those who build the game the number of a place. It hangs on an object of its own, which this returns.</summary>
    public static SceneObject ShowDebugMarker(this PresentationContext context, Transform place, int id, string text)
    {
        var parent = new SceneObject($"DebugMarkerParent_{id}", place);
        context.Markers.Create<DebugMarker>(parent.Transform)?.Init(text);
        return parent;
    }
}

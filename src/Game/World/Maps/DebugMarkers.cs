namespace Hollowmere.World;

static class DebugMarkers
{
    /// <summary>Shows the id of a place to developers. Returns the new object to which the marker is attached.</summary>
    public static SceneObject ShowDebugMarker(this PresentationContext context, Transform place, int id, string text)
    {
        var parent = new SceneObject($"DebugMarkerParent_{id}", place);
        context.Markers.Create<DebugMarker>(parent.Transform)?.Init(text, parent.Add<DebugDistanceToCamera>());
        return parent;
    }
}

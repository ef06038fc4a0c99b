namespace Hollowmere.World;

/// <summary>Sets how far shadows reach in a scene whose camera doesn't do that by itself.</summary>
public sealed class ShadowDistanceSetterBehaviour : Behaviour
{
    /// <summary>How far the shadows reach from the point that the camera looks at, in metres.</summary>
    [Wire] float _shadowDepthDistance = 100;

    protected override void WhenEnabled() => Ambience.Current.ShadowDistance = _shadowDepthDistance;
}

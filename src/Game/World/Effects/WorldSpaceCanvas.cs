namespace Hollowmere.World;

/// <summary>A piece of the interface that is seen on a plate in the world.</summary>
public sealed class WorldSpaceCanvas : Behaviour
{
    [Wire] Canvas _canvas = null!;
    [Wire] Plate _plate = null!;

    /// <summary>The size of the picture, in units of the canvas.</summary>
    [Wire] Vector2 _resolution = new(640, 400);

    protected override void WhenCreated() =>
        _plate.Texture = _canvas.Target = new((int)_resolution.X, (int)_resolution.Y);

    protected override void WhenDestroyed() => Destroy(_canvas.Target!);
}

namespace Engine;

/// <summary>What an image shows: a picture, or a shape that the interface's shader draws.</summary>
public abstract class Sprite : EngineObject
{
    /// <summary>The size of the picture in canvas units. A shape has none.</summary>
    public virtual Vector2 Size => default;

    /// <summary>
    /// Whether the picture covers its whole rectangle, as a photograph does. The picture of a thing has a transparent background.
    /// </summary>
    internal virtual bool Opaque => false;

    /// <summary>Draws the sprite into a box of canvas units, multiplied by a colour.</summary>
    public abstract void Draw(UiMesh mesh, Rect box, Color color, SpriteLook look = default);
}

/// <summary>How an image shows its sprite.</summary>
public readonly record struct SpriteLook(float Corner, UiLook Effect, float Fill = 1, Color? Bottom = null)
{
    /// <summary>The part of the picture that is shown, from its upper left corner, 0 to 1; null for all of it.</summary>
    public Rect? Part { get; init; }

    /// <summary>How far the face of a pressed button has gone down.</summary>
    public float PressDepth { get; init; }
}

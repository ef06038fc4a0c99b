namespace Engine;

/// <summary>What an image shows: a picture, or a shape that the interface's shader draws.</summary>
public abstract class Sprite : EngineObject
{
    /// <summary>Its own size in canvas units; a shape has none.</summary>
    public virtual Vector2 Size => default;

    /// <summary>Whether it covers its whole rectangle, as a photograph does. The picture of a thing has a transparent background.</summary>
    internal virtual bool Opaque => false;

    /// <summary>Draws it into a box of canvas units, tinted.</summary>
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

namespace Engine;

/// <summary>Sprites between the letters of a text.</summary>
static class Sprites
{
    const string Missing = "missing";

    public static Sprite? Find(string address) => Assets.Find<Sprite>(address) ?? Assets.Find<Sprite>(Missing);

    /// <summary>Returns the sprite's width divided by its height.</summary>
    public static float Shape(string address) => Find(address)?.Size is { X: > 0, Y: > 0 } size ? size.X / size.Y : 1;
}

namespace Utils.Extensions.UI;

/// <summary>How a button looks in each of its states.</summary>
public static class ButtonExtensions
{
    public static void SetGraphicColor(this Button button, Color color)
    {
        if (button.Graphic.Alive()) button.Graphic.Color = color;
    }

    public static void ResetColors(this Button button) => button.Colors = new StateColors();
    public static void SetNormalColor(this Button button, Color color) => button.Colors = button.Colors with { Normal = color };
    public static void SetHighlightedColor(this Button button, Color color) => button.Colors = button.Colors with { Hovered = color };
    public static void SetPressedColor(this Button button, Color color) => button.Colors = button.Colors with { Pressed = color };
    public static void SetDisabledColor(this Button button, Color color) => button.Colors = button.Colors with { Disabled = color };

    public static void SetSprite(this Button button, Sprite? sprite)
    {
        if (!button.Image.Alive()) return;
        button.Image.Sprite = sprite;
        button.Restyle();
    }

    public static void SetSprite(this Button button, Sprite? sprite, Color color)
    {
        button.SetSprite(sprite);
        if (button.Image.Alive()) button.Image.Color = color;
    }

    public static void SetHighlightedSprite(this Button button, Sprite? sprite) =>
        button.Sprites = button.Sprites with { Hovered = sprite };
    public static void SetPressedSprite(this Button button, Sprite? sprite) => button.Sprites = button.Sprites with { Pressed = sprite };
    public static void SetSelectedSprite(this Button button, Sprite? sprite) => button.Sprites = button.Sprites with { Selected = sprite };
    public static void SetDisabledSprite(this Button button, Sprite? sprite) => button.Sprites = button.Sprites with { Disabled = sprite };
}

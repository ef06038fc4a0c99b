namespace Engine;

/// <summary>The size of a window as people write it: <c>1280x720</c>.</summary>
public static class WindowSize
{
    const int Largest = 16384;

    public static bool TryParse(string text, out Int2 size)
    {
        size = text.Split('x') is [var width, var height] ? new(Side(width), Side(height)) : default;
        return size is { X: > 0, Y: > 0 };
    }

    public static string Text(Int2 size) => string.Create(CultureInfo.InvariantCulture, $"{size.X}x{size.Y}");

    static int Side(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int pixels) && pixels <= Largest ? pixels : 0;
}

namespace Engine;

/// <summary>A texture whose pixels are set by code.</summary>
public sealed class PixelTexture(int width, int height)
    : Texture(Host.Current.MachineDevice.CreateTexture(width, height), new(width, height))
{
    /// <param name="pixels">The red, green, blue and alpha of each pixel, row by row.</param>
    public void SetPixels(ReadOnlySpan<byte> pixels) => Host.Current.MachineDevice.UpdateTexture(Id, 0, Size.Y, pixels);
}

namespace Engine;

/// <summary>A picture that a camera draws into, to be shown by an image or a material.</summary>
public sealed class RenderTarget(int width, int height)
    : Texture(Host.Current.MachineDevice.CreateTarget(width, height), new(width, height))
{
    public Texture Texture => this;
}

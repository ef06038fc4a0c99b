/*
 * Points the object's forward axis at the main camera, and leaves it unchanged without one.
 */
namespace Utils;

/// <summary>Always faces the camera.</summary>
public sealed class Billboard : Behaviour
{
    protected override void EveryFrame()
    {
        if (Camera.Main is { } camera) Transform.Forward = camera.Transform.Position - Transform.Position;
    }
}

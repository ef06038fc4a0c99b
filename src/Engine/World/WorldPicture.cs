namespace Engine;

/// <summary>What one camera sees in a frame, for the device to draw.</summary>
public sealed class WorldPicture
{
    public required Scenery Scenery { get; init; }
    public Vector3 Eye { get; internal set; }
    public Vector3 Forward { get; internal set; }
    public Matrix4x4 ViewProjection { get; internal set; }
    public Int2 Size { get; internal set; }
    public int Layers { get; internal set; }
    public Color? ClearColor { get; internal set; }

    /// <summary>The sky behind everything, if the picture shows one.</summary>
    public Material? Skybox { get; internal set; }

    /// <summary>The texture to draw into, or 0 for the window.</summary>
    public int Target { get; internal set; }

    /// <summary>The distance to the ground in the middle of the picture.</summary>
    public float Distance { get; internal set; }
    public float Time { get; internal set; }

    /// <summary>Whether this is the main camera, for which shadows are drawn.</summary>
    public bool IsMain { get; internal set; }

    /// <summary>The direction towards the sun.</summary>
    public Vector3 Sun { get; internal set; }
    public Color SunLight { get; internal set; }
    public Ambience Ambience { get; internal set; } = null!;

    /// <summary>Set by the device: how much was drawn in the last frame.</summary>
    public int DrawCalls { get; set; }
    public int Triangles { get; set; }

    /// <summary>Returns the size of a picture that will be blurred, which needs only a quarter of the window's pixels.</summary>
    public static Int2 FrostSize(Int2 window) => new(Math.Max(1, window.X / 2), Math.Max(1, window.Y / 2));

    /// <summary>Counts what drawing would take, for a device that draws nothing.</summary>
    public void Count()
    {
        (DrawCalls, Triangles) = (0, 0);
        var view = new Frustum(ViewProjection, Size.Y);
        foreach (var batch in Scenery.Batches)
        {
            if ((Layers >> batch.Layer & 1) == 0 || batch.Cull(view) == 0) continue;
            DrawCalls++;
            Triangles += batch.VisibleCount * batch.Mesh.Triangles;
        }
    }
}

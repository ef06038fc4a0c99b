namespace Engine;

/// <summary>A camera that looks along the object's z axis. Points on the screen are window pixels from the lower left corner.</summary>
public sealed class Camera : Behaviour
{
    /// <summary>Cameras with a lower order are drawn earlier.</summary>
    [Wire]
    public int Order { get; set; }

    /// <summary>The vertical angle of view, in degrees.</summary>
    [Wire]
    public float Fov { get; set; } = 30;

    /// <summary>Half the height of the picture in metres, for an orthographic camera; 0 for one with perspective.</summary>
    [Wire]
    public float OrthoSize { get; set; }

    /// <summary>The distances of the near and the far plane, in metres. 0 derives them from the distance to the ground.</summary>
    [Wire]
    public float Near { get; set; }

    [Wire]
    public float Far { get; set; }

    /// <summary>One bit for each layer that the camera shows.</summary>
    [Wire]
    public int Layers { get; set; } = -1;

    /// <summary>
    /// The background colour: the haze of the scene, unless it is set. If null, the camera draws over the existing picture.
    /// </summary>
    [Wire]
    public Color? ClearColor { get; set; } = Haze;

    internal static readonly Color Haze = new(0.78f, 0.894f, 0.941f);

    [Wire]
    public RenderTarget? Target { get; set; }

    /// <summary>Stops all cameras from drawing, while something else fills the whole window.</summary>
    public static bool AllHidden { set => Host.Current.Get<WorldState>().IsHidden = value; }

    /// <summary>The first camera that draws on the window.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Host.Current.Get<WorldState>().Cameras)
            {
                if (camera.Target == null) return camera;
            }
            return null;
        }
    }

    public Int2 Size => Target?.Size ?? Host.Current.MachineDevice.Size;

    /// <summary>How far the ground is in the middle of the picture.</summary>
    public float GroundDistance
    {
        get
        {
            var forward = Transform.Forward;
            return forward.Y < -0.05f ? Math.Clamp(Transform.Position.Y / -forward.Y, 1, 1000) : 200;
        }
    }

    public Matrix4x4 View
    {
        get
        {
            var place = Transform;
            return Matrix4x4.CreateLookAtLeftHanded(place.Position, place.Position + place.Forward, place.Up);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            float aspect = Size.X / MathF.Max(1, Size.Y), ground = GroundDistance;
            float near = Near > 0 ? Near : OrthoSize > 0 ? 0.1f : ground * 0.2f, far = Far > 0 ? Far : ground * 3 + 400;
            return OrthoSize > 0 ? Flat(OrthoSize * 2 * aspect, OrthoSize * 2, near, far) : Perspective(Fov, aspect, near, far);
        }
    }

    public Matrix4x4 ViewProjection => View * Projection;

    /// <summary>Returns the ray from the camera through a pixel of the screen.</summary>
    public Ray Ray(Vector2 px)
    {
        Matrix4x4.Invert(ViewProjection, out var back);
        var at = px / Size * 2 - Vector2.One;
        Vector4 near = Vector4.Transform(new Vector4(at, -1, 1), back), far = Vector4.Transform(new Vector4(at, 1, 1), back);
        var from = near.AsVector3() / near.W;
        return new(from, Vector3.Normalize(far.AsVector3() / far.W - from));
    }

    /// <summary>The pixel of a point, and as z its distance in front of the camera: negative behind it.</summary>
    public Vector3 ToScreen(Vector3 p)
    {
        var clip = Vector4.Transform(new Vector4(p, 1), ViewProjection);
        float depth = Vector3.Dot(p - Transform.Position, Transform.Forward);
        float w = OrthoSize > 0 ? 1 : MathF.Max(MathF.Abs(clip.W), 1e-5f) * MathF.Sign(clip.W);
        return new((clip.X / w + 1) * Size.X / 2, (clip.Y / w + 1) * Size.Y / 2, depth);
    }

    public bool Sees(Bounds b) => new Frustum(ViewProjection).Sees(b);

    protected internal override void WhenEnabled()
    {
        var cameras = Host.Current.Get<WorldState>().Cameras;
        int at = cameras.FindIndex(other => other.Order > Order);
        cameras.Insert(at < 0 ? cameras.Count : at, this);
        Host.Current.Get<WorldPainter>();                                // creates it, if necessary: it draws for the cameras
    }

    protected internal override void WhenDisabled()
    {
        var state = Host.Current.Get<WorldState>();
        if (this == Main) state.Covered = this;
        state.Cameras.Remove(this);
    }

    /// <summary>Left-handed, with depths from -1 to 1 as OpenGL wants them.</summary>
    public static Matrix4x4 Perspective(float fov, float aspect, float near, float far)
    {
        float scale = 1 / MathF.Tan(fov * MathF.PI / 360);
        return new(scale / aspect, 0, 0, 0, 0, scale, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);
    }

    public static Matrix4x4 Flat(float width, float height, float near, float far) => new(
        2 / width, 0, 0, 0, 0, 2 / height, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0, -(far + near) / (far - near), 1);
}

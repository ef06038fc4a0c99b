namespace Engine;

/// <summary>Takes pictures of single models for the interface, lit from the front; each fills its square.</summary>
public sealed class ModelPictures : IDisposable
{
    const float Fill = 0.88f, EyeDistance = 100;
    static readonly Vector3 Lamp = Vector3.Normalize(new(0.65f, 0.9f, 0.22f));

    readonly Ambience _air = new() { FogAmount = 0 };
    RenderTarget? _target;

    /// <param name="side">The width and height of the picture, in pixels.</param>
    /// <param name="pixels">Receives the picture: 4 bytes per pixel, the first row on top, colours multiplied by their alpha.</param>
    public void Draw(string model, int side, Span<byte> pixels)
    {
        var mesh = Host.Current.Get<Meshes>().Find(model);
        if (_target?.Size.X != side)
        {
            _target?.Leave();
            _target = new(side, side);
        }
        var device = Host.Current.MachineDevice;
        device.Draw(Aim(mesh, new() { Scenery = Alone(mesh), Target = _target.Id, Size = _target.Size }));
        device.ReadTexture(_target.Id, pixels);
    }

    static Scenery Alone(Mesh mesh)
    {
        var scenery = new Scenery();
        var batch = scenery.Join(new(mesh.Shape, Host.Current.Get<WorldDefaults>().Pictures, null, 0, false, false));
        batch.Put(new Instance(Matrix4x4.Identity, mesh.Head.Paint1, mesh.Head.Paint2));
        return scenery;
    }

    /// <summary>Aims an orthographic camera at the middle of what it will see.</summary>
    WorldPicture Aim(Mesh mesh, WorldPicture picture)
    {
        var (yaw, pitch) = (mesh.Head.View.X * MathF.PI / 180, mesh.Head.View.Y * MathF.PI / 180);
        var back = new Vector3(MathF.Cos(yaw) * MathF.Cos(pitch), MathF.Sin(pitch), MathF.Sin(yaw) * MathF.Cos(pitch));
        var turn = Matrix4x4.CreateLookAtLeftHanded(back, default, Vector3.UnitY) with { Translation = default };
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (var vertex in mesh.Vertices)
        {
            var seen = Vector3.Transform(vertex.Position, turn);
            (low, high) = (Vector3.Min(low, seen), Vector3.Max(high, seen));
        }
        var middle = Vector3.Transform((low + high) / 2, Matrix4x4.Transpose(turn));
        float width = MathF.Max(MathF.Max(high.X - low.X, high.Y - low.Y), 0.01f) / Fill;
        (picture.Eye, picture.Forward, picture.Distance) = (middle + back * EyeDistance, -back, EyeDistance);
        var view = Matrix4x4.CreateLookAtLeftHanded(picture.Eye, middle, Vector3.UnitY);
        picture.ViewProjection = view * Camera.Flat(width, width, 1, 2 * EyeDistance);
        (picture.Sun, picture.SunLight, picture.Ambience) = (Lamp, Light.Sunlight, _air);
        (picture.Layers, picture.ClearColor) = (-1, Color.Clear);
        return picture;
    }

    public void Dispose() => _target?.Leave();
}

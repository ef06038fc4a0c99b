namespace Engine;

/// <summary>The settings that place a shape: at, turn, scale, repeat with step and spin, mirror and along.</summary>
static class ModelPlacing
{
    /// <summary>One matrix for each copy of the shape.</summary>
    public static List<Matrix4x4> Copies(ModelLine line)
    {
        Vector3 at = line.Vector("at", 0), step = line.Vector("step", 0), spin = Degrees(line, "spin");
        var turned = Matrix4x4.CreateScale(line.Vector("scale", 1)) * Turn(Degrees(line, "turn"));
        var copies = new List<Matrix4x4>();
        foreach (var count in Counts(line)) copies.Add(turned * Matrix4x4.CreateTranslation(at + count * step) * Turn(spin * count.X));
        foreach (char axis in line.Text("mirror", "")) copies.AddRange(copies.ConvertAll(copy => copy * Mirror(line, axis)));
        return copies;
    }

    /// <summary>
    /// Returns a factor of "step" for each copy. "repeat=4" makes four copies, each one whole step further;
    /// "repeat=4,2,1" makes a grid of 4 by 2 by 1.
    /// </summary>
    static IEnumerable<Vector3> Counts(ModelLine line)
    {
        var repeat = line.Vector("repeat", 1);
        if (line.Numbers("repeat", 1).Length == 1)
        {
            for (int i = 0; i < repeat.X; i++) yield return new(i);
            yield break;
        }
        for (int x = 0; x < repeat.X; x++)
            for (int y = 0; y < repeat.Y; y++)
                for (int z = 0; z < repeat.Z; z++) yield return new(x, y, z);
    }

    /// <summary>Returns angles about x, y and z; a single number is an angle about the vertical axis.</summary>
    static Vector3 Degrees(ModelLine line, string key) =>
        line.Numbers(key, 0) is [var upright] ? new(0, upright, 0) : line.Vector(key, 0);

    static Matrix4x4 Turn(Vector3 degrees)
    {
        var turn = degrees * MathF.PI / 180;
        return Matrix4x4.CreateRotationX(turn.X) * Matrix4x4.CreateRotationZ(turn.Z) * Matrix4x4.CreateRotationY(turn.Y);
    }

    static Matrix4x4 Mirror(ModelLine line, char axis) => axis switch
    {
        'x' => Matrix4x4.CreateScale(-1, 1, 1),
        'z' => Matrix4x4.CreateScale(1, 1, -1),
        _ => throw line.Error("'mirror' is x, z or xz"),
    };

    /// <summary>Lays an upright shape down along x or z.</summary>
    public static Matrix4x4 LayDown(ModelLine line) => line.Text("along", "y") switch
    {
        "x" => Matrix4x4.CreateRotationZ(-MathF.PI / 2),
        "y" => Matrix4x4.Identity,
        "z" => Matrix4x4.CreateRotationX(MathF.PI / 2),
        _ => throw line.Error("'along' is x, y or z"),
    };

    /// <summary>
    /// Turns a shape that was extruded along z. Along x its outline is seen from the side; along y it lies flat and grows upwards.
    /// </summary>
    public static Matrix4x4 DrawOut(ModelLine line, string otherwise, float depth = 0) => line.Text("along", otherwise) switch
    {
        "x" => new(0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1),
        "y" => new(1, 0, 0, 0, 0, 0, 1, 0, 0, 1, 0, 0, 0, depth / 2, 0, 1),
        "z" => Matrix4x4.Identity,
        _ => throw line.Error("'along' is x, y or z"),
    };
}

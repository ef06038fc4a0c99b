namespace Engine;

/// <summary>Rotations as pitch, heading and roll in degrees: heading 90 looks along x, pitch 90 looks down.</summary>
public static class Angles
{
    public static Quaternion Turn(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    public static Vector3 Of(Quaternion q)
    {
        float up = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        bool upright = MathF.Abs(up) > 0.99999f;
        float heading = upright ? 2 * MathF.Atan2(q.Y, q.W) : MathF.Atan2(2 * (q.X * q.Z + q.W * q.Y), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        float roll = upright ? 0 : MathF.Atan2(2 * (q.X * q.Y + q.W * q.Z), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        var degrees = new Vector3(MathF.Asin(up), heading, roll) * (180 / MathF.PI);
        return new Vector3(Positive(degrees.X), Positive(degrees.Y), Positive(degrees.Z));
    }

    /// <summary>Returns the rotation that makes z look along a direction.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        x = x.LengthSquared() < 1e-9f ? Vector3.UnitX : Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    static float Positive(float degrees) => degrees < -1e-4f ? degrees + 360 : degrees;
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// One placed copy of a mesh, as the vertex shader reads it: the columns of its matrix, its two paints, and a
/// colour that multiplies all of it.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Color32 Paint1, Color32 Paint2, Color32 Wash)
{
    static readonly Color32 White = Color.White;

    public Instance(in Matrix4x4 place, Color32 paint1, Color32 paint2, Color32? wash = null) : this(
        new(place.M11, place.M21, place.M31, place.M41),
        new(place.M12, place.M22, place.M32, place.M42),
        new(place.M13, place.M23, place.M33, place.M43), paint1, paint2, wash ?? White)
    { }

    public Vector3 Position => new(X.W, Y.W, Z.W);

    public Vector3 ToWorld(Vector3 point)
    {
        var whole = new Vector4(point, 1);
        return new(Vector4.Dot(X, whole), Vector4.Dot(Y, whole), Vector4.Dot(Z, whole));
    }

    /// <summary>The largest of the three scales.</summary>
    public float Scale => MathF.Sqrt(MathF.Max(Length(X.X, Y.X, Z.X), MathF.Max(Length(X.Y, Y.Y, Z.Y), Length(X.Z, Y.Z, Z.Z))));

    static float Length(float x, float y, float z) => x * x + y * y + z * z;
}

using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Collects the faces of a mesh, in metres, y up. Faces that look down, and faces inside a solid, are left out:
/// the camera never sees them. The solids themselves are in MeshBuilder.Solids.cs.
/// </summary>
public sealed partial class MeshBuilder
{
    const float LooksDown = -0.85f, Skin = 0.005f;

    readonly List<MeshVertex> _vertices = [];
    readonly List<ushort> _indices = [];
    readonly List<Vector4> _planes = [];
    readonly List<Range> _solids = [];                                    // the planes around each convex solid
    Matrix4x4 _frame = Matrix4x4.Identity, _normalFrame = Matrix4x4.Identity;

    public int Count => _vertices.Count;
    public ReadOnlySpan<MeshVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);
    public ReadOnlySpan<ushort> Indices => CollectionsMarshal.AsSpan(_indices);

    /// <summary>The transform of the faces that are added from now on.</summary>
    public Matrix4x4 Frame
    {
        get => _frame;
        set
        {
            _frame = value;
            Matrix4x4.Invert(value, out var inverse);
            _normalFrame = Matrix4x4.Transpose(inverse);
        }
    }

    /// <summary>
    /// Adds a flat face that faces away from the point <paramref name="inside"/>. Its corners may go round in either sense.
    /// </summary>
    public void Face(Vector3 inside, Ink ink, params ReadOnlySpan<Vector3> corners)
    {
        var normal = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        if (normal.LengthSquared() < 1e-9f && corners.Length > 3)        // the first three may lie on one line
            normal = Vector3.Cross(corners[2] - corners[0], corners[3] - corners[0]);
        if (normal.LengthSquared() < 1e-9f) return;
        if (Vector3.Dot(normal, corners[0] - inside) < 0) normal = -normal;
        if (!AddPlane(corners[0], normal)) return;
        int first = _vertices.Count;
        foreach (var corner in corners) Add(corner, normal, ink);
        for (int i = 2; i < corners.Length; i++) Triangle(first, first + i - 1, first + i);
    }

    void Side(Vector3 lowA, Vector3 lowB, Vector3 highB, Vector3 highA, Vector3 normalA, Vector3 normalB, Ink ink)
    {
        if (!AddPlane((lowA + highB) / 2, normalA + normalB)) return;
        int first = _vertices.Count;
        Add(lowA, normalA, ink);
        Add(lowB, normalB, ink);
        Add(highB, normalB, ink);
        Add(highA, normalA, ink);
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    /// <summary>Notes the plane of a face and tells whether the camera, which always looks down, can see it.</summary>
    bool AddPlane(Vector3 point, Vector3 normal)
    {
        normal = Vector3.Normalize(Vector3.TransformNormal(normal, _normalFrame));
        _planes.Add(new(normal, -Vector3.Dot(normal, Vector3.Transform(point, _frame))));
        return normal.Y > LooksDown;
    }

    public void Add(Vector3 position, Vector3 normal, Ink ink) => _vertices.Add(new(
        Vector3.Transform(position, _frame), Vector3.Normalize(Vector3.TransformNormal(normal, _normalFrame)),
        ink.Color, new Color(ink.Gloss, ink.Sway, ink.Glow, 0)));

    /// <summary>Adds a triangle between three vertices. Their normals decide which side is its front.</summary>
    public void Triangle(int a, int b, int c)
    {
        Vector3 p = _vertices[a].Position, cross = Vector3.Cross(_vertices[c].Position - p, _vertices[b].Position - p);
        if (cross.LengthSquared() < 1e-12f) return;
        bool inwards = Vector3.Dot(cross, _vertices[a].Normal + _vertices[b].Normal) < 0;
        _indices.Add((ushort)a);
        _indices.Add((ushort)(inwards ? c : b));
        _indices.Add((ushort)(inwards ? b : c));
    }

    /// <summary>Leaves out the triangles that lie wholly inside a solid.</summary>
    public void RemoveHidden()
    {
        int kept = 0;
        for (int i = 0; i < _indices.Count; i += 3)
        {
            if (IsHidden(_vertices[_indices[i]], _vertices[_indices[i + 1]], _vertices[_indices[i + 2]])) continue;
            for (int corner = 0; corner < 3; corner++) _indices[kept++] = _indices[i + corner];
        }
        _indices.RemoveRange(kept, _indices.Count - kept);
    }

    bool IsHidden(in MeshVertex a, in MeshVertex b, in MeshVertex c)
    {
        foreach (var solid in _solids)
            if (IsInside(solid, a, b, c)) return true;
        return false;
    }

    bool IsInside(Range solid, in MeshVertex a, in MeshVertex b, in MeshVertex c)
    {
        foreach (var plane in CollectionsMarshal.AsSpan(_planes)[solid])
        {
            bool backToBack = Vector3.Dot(new(plane.X, plane.Y, plane.Z), a.Normal) < -0.99f;    // touching faces hide each other
            float limit = backToBack ? Skin : -Skin;
            if (Distance(a) > limit || Distance(b) > limit || Distance(c) > limit) return false;
            float Distance(in MeshVertex vertex) => Vector4.Dot(plane, new(vertex.Position, 1));
        }
        return true;
    }
}

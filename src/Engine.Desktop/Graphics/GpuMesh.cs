namespace Engine.Desktop;

/// <summary>A mesh on the graphics card, with the data of the instances that are drawn next.</summary>
sealed unsafe class GpuMesh : IDisposable
{
    readonly uint _vertexArray = Rlgl.LoadVertexArray(), _vertices, _indices;
    readonly int _version, _count;
    uint _instances;
    int _room;

    GpuMesh(Mesh mesh)
    {
        _version = mesh.Version;
        _count = mesh.Indices.Length;
        Rlgl.EnableVertexArray(_vertexArray);
        fixed (MeshVertex* data = mesh.Vertices) _vertices = Rlgl.LoadVertexBuffer(data, mesh.Vertices.Length * sizeof(MeshVertex), false);
        Attributes(0, 0, sizeof(MeshVertex), (3, false), (3, false), (4, true), (4, true));
        fixed (ushort* data = mesh.Indices) _indices = Rlgl.LoadVertexBufferElement(data, _count * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Returns a mesh on the graphics card. Uploads it if it is new or was changed.</summary>
    public static GpuMesh Of(Mesh mesh)
    {
        if (mesh.Uploaded is GpuMesh known && known._version == mesh.Version) return known;
        mesh.Uploaded?.Dispose();
        var made = new GpuMesh(mesh);
        mesh.Uploaded = made;
        return made;
    }

    public void Draw(ReadOnlySpan<Instance> copies)
    {
        if (_count == 0) return;
        if (copies.Length > _room) Grow(copies.Length);
        fixed (Instance* data = copies) Rlgl.UpdateVertexBuffer(_instances, data, copies.Length * sizeof(Instance), 0);
        Rlgl.EnableVertexArray(_vertexArray);
        Rlgl.DrawVertexArrayElementsInstanced(0, _count, null, copies.Length);
        Rlgl.DisableVertexArray();
    }

    void Grow(int count)
    {
        if (_instances != 0) Rlgl.UnloadVertexBuffer(_instances);
        _room = (int)BitOperations.RoundUpToPowerOf2((uint)count);
        Rlgl.EnableVertexArray(_vertexArray);
        _instances = Rlgl.LoadVertexBuffer(null, _room * sizeof(Instance), true);
        Attributes(4, 1, sizeof(Instance), (4, false), (4, false), (4, false), (4, true), (4, true), (4, true));
        Rlgl.DisableVertexArray();
    }

    /// <summary>Describes the bound buffer: attributes of floats, or of normalised bytes, one after another.</summary>
    public static void Attributes(uint first, int divisor, int stride, params ReadOnlySpan<(int Size, bool Bytes)> layout)
    {
        const int unsignedByte = 0x1401, single = 0x1406;
        int offset = 0;
        foreach (var (size, bytes) in layout)
        {
            Rlgl.SetVertexAttribute(first, size, bytes ? unsignedByte : single, bytes, stride, offset);
            Rlgl.EnableVertexAttribute(first);
            if (divisor > 0) Rlgl.SetVertexAttributeDivisor(first, divisor);
            offset += size * (bytes ? 1 : 4);
            first++;
        }
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_vertexArray);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indices);
        if (_instances != 0) Rlgl.UnloadVertexBuffer(_instances);
    }
}

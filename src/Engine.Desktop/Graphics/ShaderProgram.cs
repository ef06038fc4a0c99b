using System.Text;

namespace Engine.Desktop;

/// <summary>A linked shader whose uniforms are set by name.</summary>
sealed unsafe class ShaderProgram
{
    readonly uint _id;
    readonly Dictionary<string, int> _locations = [];

    /// <summary>
    /// Compiles shaders/VERTEX.vert and shaders/FRAGMENT.frag. Those of the world and its sky have the shared shaders/common.glsl
    /// in front of them.
    /// </summary>
    public ShaderProgram(string vertex, string fragment, string keywords = "")
    {
        string common = "#version 330\n" + Defines($"{keywords} {fragment.ToUpperInvariant()}")
            + (vertex is "world" or "sky" ? Source("common.glsl") : "");
        _id = Raylib.LoadShaderFromMemory(common + Source(vertex + ".vert"), common + Source(fragment + ".frag")).Id;
        if (_id == Rlgl.GetShaderIdDefault())
            throw new UnplayableException(
                $"The graphics driver cannot run the shader {vertex}+{fragment} {keywords}. The game needs one for OpenGL 3.3.");
    }

    static string Source(string file)
    {
        using var text = new StreamReader(
            typeof(ShaderProgram).Assembly.GetManifestResourceStream(file) ?? throw new ContentException($"There is no shader {file}."));
        return text.ReadToEnd();
    }

    static string Defines(string keywords) =>
        string.Concat(keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static word => $"#define {word}\n"));

    public void Use() => Rlgl.EnableShader(_id);
    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);
    public void Set(string name, Color value) => Set(name, new Vector3(value.R, value.G, value.B));

    /// <summary>raylib's matrix is the transpose of System.Numerics' in memory.</summary>
    public void Set(string name, in Matrix4x4 value)
    {
        int at = Find(name);
        if (at >= 0) Rlgl.SetUniformMatrix(at, Matrix4x4.Transpose(value));
    }

    public void SetTexture(string name, int slot, uint texture)
    {
        Set(name, &slot, ShaderUniformDataType.Int);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
    }

    void Set(string name, void* value, ShaderUniformDataType type)
    {
        int at = Find(name);
        if (at >= 0) Rlgl.SetUniform(at, value, (int)type, 1);
    }

    int Find(string name)
    {
        if (_locations.TryGetValue(name, out int location)) return location;
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) location = Rlgl.GetLocationUniform(_id, (sbyte*)text);
        return _locations[name] = location;
    }
}

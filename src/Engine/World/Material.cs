using System.Numerics;

namespace Engine;

/// <summary>
/// How a mesh is drawn: a shader and its settings. The property names are the uniforms of the shader;
/// content/materials/NAME.xml sets them as attributes.
/// </summary>
[Wire]
public sealed class Material : EngineObject
{
    public Material() { }

    public Material(string name, string shader) => (Name, Shader) = (name, shader);

    /// <summary>"world", "water", "unlit", "particle" or "paint".</summary>
    public string Shader { get; set { field = value; Compiled = null; } } = "world";

    /// <summary>Each is a #define of the shader.</summary>
    public string Keywords { get; set { field = value; Compiled = null; } } = "";

    /// <summary>What the device keeps for this shader with these keywords.</summary>
    public object? Compiled { get; set; }

    public MaterialValues Values { get; private set; } = new();

    /// <summary>What is drawn in it lets shine through what is behind.</summary>
    public bool Blends => Shader is "particle" or "paint" || HasKeyword("BLEND");

    public bool HasKeyword(string keyword) => Array.IndexOf(Keywords.Split(' '), keyword) >= 0;

    public void SetKeyword(string keyword, bool on)
    {
        if (HasKeyword(keyword) == on) return;
        Keywords = on ? $"{Keywords} {keyword}".Trim() : string.Join(' ', Keywords.Split(' ').Where(word => word != keyword));
    }

    /// <summary>Whether the shader knows a property of this name.</summary>
    public bool Has(string name) => ShaderProperties.Of(Shader).ContainsKey(name);

    public float GetFloat(string name) => GetVector(name).X;
    public Color GetColor(string name) => GetVector(name) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
    public Vector4 GetVector(string name) => Values.Find(name) ?? ShaderProperties.Of(Shader).GetValueOrDefault(name);
    public Texture? GetTexture(string name) => Values.FindTexture(name);

    public void SetFloat(string name, float value) => Values.Set(name, new Vector4(value, 0, 0, 0));
    public void SetColor(string name, Color value) => Values.Set(name, value);
    public void SetVector(string name, Vector4 value) => Values.Set(name, value);
    public void SetTexture(string name, Texture? value) => Values.Set(name, value);

    public Material Clone()
    {
        var copy = new Material(Name, Shader) { Keywords = Keywords, Values = Values.Copy() };
        return copy;
    }
}

/// <summary>Values of shader properties: those of a material, or those with which one model differs from its material.</summary>
public sealed class MaterialValues
{
    internal const string WashName = "_VertexColorMultiply";

    readonly Dictionary<string, Vector4> _numbers = [];
    readonly Dictionary<string, Texture?> _textures = [];

    internal bool OnlyWash => _textures.Count == 0 && _numbers.Count == 1 && _numbers.ContainsKey(WashName);

    public Dictionary<string, Vector4> Numbers => _numbers;
    public Dictionary<string, Texture?> Textures => _textures;

    public Vector4? Find(string name) => _numbers.TryGetValue(name, out var value) ? value : null;
    public Texture? FindTexture(string name) => _textures.GetValueOrDefault(name);
    public void Set(string name, float value) => _numbers[name] = new Vector4(value, 0, 0, 0);
    public void Set(string name, Vector4 value) => _numbers[name] = value;
    public void Set(string name, Color value) => _numbers[name] = new(value.R, value.G, value.B, value.A);
    public void Set(string name, Texture? value) => _textures[name] = value;

    public MaterialValues Copy()
    {
        var copy = new MaterialValues();
        foreach (var (name, value) in _numbers) copy._numbers[name] = value;
        foreach (var (name, value) in _textures) copy._textures[name] = value;
        return copy;
    }
}

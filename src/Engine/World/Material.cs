namespace Engine;

/// <summary>
/// How a mesh is drawn: a shader and its settings. The property names are the uniforms of the shader;
/// content/materials/NAME.xml sets them as attributes.
/// </summary>
public sealed class Material : EngineObject, IOpenAttributes
{
    public Material() { }

    public Material(string name, string shader) => (Name, Shader) = (name, shader);

    /// <summary>"world", "water", "sky", "unlit", "particle" or "paint".</summary>
    [Wire]
    public string Shader { get; set { field = value; Changed(); } } = "world";

    /// <summary>Words separated by spaces, each of which is a #define of the shader.</summary>
    [Wire]
    public string Keywords { get; set { field = value; Changed(); } } = "";

    /// <summary>The compiled shader, which the graphics device keeps here. Null after the shader or its keywords have changed.</summary>
    public object? Compiled { get; set; }

    [Wire]
    public MaterialValues Values { get; private set; } = new();

    /// <summary>
    /// Values that a place or a season gives to the material. They apply to the properties that the material doesn't set itself.
    /// </summary>
    public MaterialValues? Look { get; set; }

    /// <summary>Whether the material is translucent, so that what is behind it shines through.</summary>
    public bool Blends { get; private set; }

    void Changed()
    {
        Compiled = null;
        Blends = Shader is "particle" or "paint" || HasKeyword("BLEND");
    }

    public bool HasKeyword(string keyword) => Array.IndexOf(Keywords.Split(' '), keyword) >= 0;

    /// <summary>Whether the shader knows a property of this name.</summary>
    public bool Has(string name) => ShaderProperties.Of(Shader).ContainsKey(name);

    public float GetFloat(string name) => GetVector(name).X;
    public Color GetColor(string name) => GetVector(name) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
    public Vector4 GetVector(string name) => Values.Find(name) ?? Look?.Find(name) ?? ShaderProperties.Of(Shader).GetValueOrDefault(name);

    public void SetFloat(string name, float value) => Values.Set(name, new Vector4(value, 0, 0, 0));
    public void SetColor(string name, Color value) => Values.Set(name, value);
    public void SetVector(string name, Vector4 value) => Values.Set(name, value);
    public void SetTexture(string name, Texture? value) => Values.Set(name, value);

    public Material Clone() => Clone(this);

    string? IOpenAttributes.Take(string name, string text) => Values.Take(Shader, name, text);
}

/// <summary>Values of shader properties: those of a material, or those with which one model differs from its material.</summary>
[Wire]
public sealed class MaterialValues
{
    internal const string TintName = "_VertexColorMultiply";

    List<ShaderValue> _values = [];

    internal bool OnlyTint => _values is [{ Name: TintName }];

    public IReadOnlyList<ShaderValue> All => _values;

    /// <summary>
    /// Sets a property of a shader from the text in a content file: a number, a colour, or several numbers.
    /// Returns what is wrong with it, or null.
    /// </summary>
    public string? Take(string shader, string name, string text)
    {
        var known = ShaderProperties.Of(shader);
        if (!known.ContainsKey(name)) return $"the shader '{shader}' has no '{name}'.{Suggestion.For(name, known.Keys)}";
        string[] words = Values.Words(text);
        if (words.Length == 1 && !float.TryParse(text, CultureInfo.InvariantCulture, out _)) Set(name, Palette.Read(text));
        else Set(name, new Vector4(Part(0), Part(1), Part(2), Part(3)));
        return ShaderProperties.Complaint(name, Find(name)!.Value.X);

        float Part(int i) => i < words.Length ? Values.Number(words[i]) : 0;
    }

    public Vector4? Find(string name) => Entry(name)?.Number;
    public Texture? FindTexture(string name) => Entry(name)?.Texture;
    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));
    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));
    public void Set(string name, Vector4 value) => EntryFor(name).Number = value;
    public void Set(string name, Texture? value) => EntryFor(name).Texture = value;
    public void Clear(string name) => Entry(name)?.Number = null;

    ShaderValue? Entry(string name)
    {
        foreach (var value in _values)
        {
            if (value.Name == name) return value;
        }
        return null;
    }

    ShaderValue EntryFor(string name)
    {
        if (Entry(name) is { } known) return known;
        _values.Add(new() { Name = name });
        return _values[^1];
    }
}

/// <summary>One property of a shader with what it is set to: a number, a colour, a direction or a texture.</summary>
[Wire]
public sealed class ShaderValue
{
    public string Name { get; set; } = "";
    public Vector4? Number { get; set; }
    public Texture? Texture { get; set; }
}

sealed class MaterialKind : XmlAssetKind<Material>
{
    public override IReadOnlyList<string> Folders => ["materials"];
}

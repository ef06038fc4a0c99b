namespace Engine.Desktop;

/// <summary>Draws batches: sets the light of the frame once for each shader, and a material's values when the material changes.</summary>
sealed class BatchPass
{
    readonly Dictionary<(string, string), WorldShader> _shaders = [];
    readonly Textures _textures;
    Material? _material;
    MaterialValues? _overrides;
    int _frame;
    bool _batching;

    public BatchPass(Textures textures) => _textures = textures;

    /// <summary>Whether shadows have harder edges, which is faster on machines where each pixel takes long.</summary>
    public bool Fast { get; set; }

    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    WorldShader Depth => field ??= new(new ShaderProgram("world", "depth"));

    /// <summary>To be called when the light or the camera has changed.</summary>
    public void Begin()
    {
        _frame++;
        _batching = Host.Current.Get<Shading>().Batching;
        (DrawCalls, Triangles) = (0, 0);
        (_material, _overrides) = (null, null);
    }

    /// <summary>Draws only depths, as seen from the sun, from above or by the camera.</summary>
    /// <param name="moving">
    /// Which of the things that cast shadows are drawn; null for everything but smoke and sparks, with or without a shadow.
    /// </param>
    public void DrawDepth(WorldPicture world, in Matrix4x4 view, int height, bool? moving = null)
    {
        if (Depth.Frame != _frame) SetTime(Depth, world);
        Depth.Program.Use();
        Depth.Program.Set("viewProjection", view);
        var frustum = new Frustum(view, height);
        foreach (var batch in world.Scenery.Batches)
        {
            if (moving == null ? batch.Material.Shader != "particle" : batch.Moves == moving && batch.CastsShadow && !batch.Material.Blends)
                Draw(world, batch, frustum);
        }
    }

    public void Draw(WorldPicture world, in WorldLight light, Layer pass)
    {
        var frustum = new Frustum(world.ViewProjection, world.Size.Y);
        foreach (var batch in world.Scenery.Batches)
        {
            if (LayerOf(batch.Material) == pass && (world.Layers >> batch.Layer & 1) != 0 && batch.Cull(frustum) > 0)
                DrawVisible(world, light, batch);
        }
        Rlgl.DisableShader();
    }

    static string VertexShaderOf(Material material) => material.Shader == "sky" ? "sky" : "world";

    static Layer LayerOf(Material material) =>
        material.Blends ? Layer.Blended : material.Shader == "water" ? Layer.Water : Layer.Solid;

    void Draw(WorldPicture world, Batch batch, in Frustum frustum)
    {
        if ((world.Layers >> batch.Layer & 1) != 0 && batch.Cull(frustum, forShadows: true) > 0) Submit(batch);
    }

    /// <summary>Makes a material's shader the one that draws next, with the material's values.</summary>
    public void Use(WorldPicture world, in WorldLight light, Material material, MaterialValues? overrides = null)
    {
        if (material == _material && overrides == _overrides) return;
        (_material, _overrides) = (material, overrides);
        var shader = Find(material);
        shader.Program.Use();
        if (shader.Frame != _frame)
        {
            SetTime(shader, world);
            light.Apply(shader.Program, world);
        }
        shader.Apply(material, overrides, _textures);
    }

    void DrawVisible(WorldPicture world, in WorldLight light, Batch batch)
    {
        Use(world, light, batch.Material, batch.Overrides);
        Submit(batch);
    }

    void Submit(Batch batch)
    {
        var mesh = GpuMesh.Of(batch.Mesh);
        if (_batching) mesh.Draw(batch.Visible);
        else for (int i = 0; i < batch.VisibleCount; i++) mesh.Draw(batch.Visible.Slice(i, 1));
        DrawCalls += _batching ? 1 : batch.VisibleCount;
        Triangles += batch.VisibleCount * batch.Mesh.Triangles;
    }

    void SetTime(WorldShader shader, WorldPicture world)
    {
        shader.Frame = _frame;
        shader.Program.Use();
        shader.Program.Set("time", world.Time);
        shader.Program.Set("_WindIntensity", Vector4.One);
        shader.Program.Set("_WindFrequency", Vector4.One);
        shader.Program.Set("_PerInstanceColorTintFrom", Vector4.One);
        shader.Program.Set("_PerInstanceColorTintTo", Vector4.One);
    }

    WorldShader Find(Material material)
    {
        if (material.Compiled is WorldShader known && known.Fast == Fast) return known;
        string keywords = Fast ? material.Keywords + " FAST" : material.Keywords;
        if (!_shaders.TryGetValue((material.Shader, keywords), out var shader))
            _shaders[(material.Shader, keywords)] = shader = new(new(VertexShaderOf(material), material.Shader, keywords)) { Fast = Fast };
        material.Compiled = shader;
        return shader;
    }
}

/// <summary>The layers in the order in which they are drawn: solid things, water over them, then everything that is transparent.</summary>
enum Layer { Solid, Water, Blended }

/// <summary>A shader of the world, with the frame for which its light was last set.</summary>
sealed class WorldShader(ShaderProgram program)
{
    const int FirstTexture = 3;

    public ShaderProgram Program { get; } = program;
    public int Frame { get; set; }
    public bool Fast { get; init; }

    public void Apply(Material material, MaterialValues? overrides, Textures textures)
    {
        foreach (var (name, fallback) in ShaderProperties.Of(material.Shader))
            Program.Set(name, overrides?.Find(name) ?? material.Values.Find(name) ?? material.Look?.Find(name) ?? fallback);
        int slot = FirstTexture;
        foreach (string name in ShaderProperties.TexturesOf(material.Shader))
        {
            var texture = overrides?.FindTexture(name) ?? material.Values.FindTexture(name);
            Program.SetTexture(name, slot++, texture.Alive() && textures.Find(texture.Id) is { } id ? id : Rlgl.GetTextureIdDefault());
        }
    }
}

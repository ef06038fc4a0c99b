namespace Engine.Desktop;

/// <summary>
/// Draws what a camera sees: shadows, solid things, water, smoke. With several samples a pixel it draws into a framebuffer of its own
/// first, so that the interface, which is drawn on top later, costs nothing extra.
/// </summary>
sealed class WorldRenderer : IDisposable
{
    const int MostSizes = 4;
    const int One = 1, SourceAlpha = 0x302, OneMinusSourceAlpha = 0x303, Add = 0x8006;

    readonly BatchPass _batches;
    readonly ScreenPass _screen;
    readonly Textures _textures;
    readonly Dictionary<Int2, SampledTarget> _sampled = [];

    public WorldRenderer(ScreenPass screen, Textures textures)
    {
        (_textures, _screen) = (textures, screen);
        _batches = new(textures);
    }

    /// <summary>How many samples each pixel has: 4 for smooth edges, 1 for speed.</summary>
    public int Samples
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Dispose();
        }
    } = 1;

    /// <summary>
    /// The shadow maps. They are created when something is there that could throw a shadow, so that an empty window opens sooner.
    /// </summary>
    ShadowMaps Maps => Samples > 1 ? Fine : Coarse;
    ShadowMaps Fine => field ??= new(_batches, _screen, 2048);

    /// <summary>For machines on which each pixel costs time: large shadow maps would take longer than the picture itself.</summary>
    ShadowMaps Coarse => field ??= new(_batches, _screen, 1024);

    FocusPass Focus => field ??= new(_batches, _screen);

    public void Draw(WorldPicture world)
    {
        Rlgl.DrawRenderBatchActive();
        _batches.Begin();
        _batches.Fast = Samples == 1;
        WorldLight? light = world.Scenery.Batches.IsEmpty ? null : world.IsMain ? Maps.Follow(world) : Maps.WithoutShadows;
        uint target = world.Target == 0 ? 0 : _textures.Target(world.Target).Framebuffer, framebuffer = Sampled(world.Size) ?? target;
        if (world.ClearColor is { } clear) Clear(clear);
        ScreenPass.Begin(framebuffer, world.Size.X, world.Size.Y, clear: world.ClearColor != null);
        if (light is { } known) DrawLayers(world, known);
        if (framebuffer != target) Gl.Resolve(framebuffer, target, world.Size.X, world.Size.Y);
        (world.DrawCalls, world.Triangles) = (_batches.DrawCalls, _batches.Triangles);
        if (Samples > 1 && world.IsMain && world.Ambience.FocusRange > 0) Focus.Draw(world, target);
        Finish();
    }

    public void Dispose()
    {
        foreach (var one in _sampled.Values) one.Dispose();
        _sampled.Clear();
    }

    void DrawLayers(WorldPicture world, in WorldLight light)
    {
        _batches.Draw(world, light, Layer.Solid);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(SourceAlpha, OneMinusSourceAlpha, One, OneMinusSourceAlpha, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);    // otherwise, water would make pictures that the interface shows transparent
        _batches.Draw(world, light, Layer.Water);
        if (world.Skybox is { } sky)                                     // after the solid things: only pixels without any are computed
        {
            _batches.Use(world, light, sky);
            _screen.Fill();
        }
        Rlgl.DisableDepthMask();
        _batches.Draw(world, light, Layer.Blended);
        Rlgl.EnableDepthMask();
    }

    /// <summary>Restores the state that raylib assumes.</summary>
    public static void Finish()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthTest();
    }

    /// <summary>
    /// Returns the framebuffer with several samples a pixel for this size; null if there is one sample only. A window that changes its size
    /// leaves old ones behind, so all are disposed when there are too many.
    /// </summary>
    uint? Sampled(Int2 size)
    {
        if (Samples < 2) return null;
        if (_sampled.TryGetValue(size, out var known)) return known.Framebuffer;
        if (_sampled.Count == MostSizes) Dispose();
        return (_sampled[size] = new(size.X, size.Y, Samples)).Framebuffer;
    }

    static void Clear(Color32 color) => Rlgl.ClearColor(color.R, color.G, color.B, color.A);
}

using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Draws what a camera sees: shadows, solid things, water, smoke. On the window it goes through a framebuffer with several
/// samples a pixel, so the interface above it costs nothing for them.
/// </summary>
sealed class WorldRenderer : IDisposable
{
    readonly BatchPass _batches;
    readonly KeptMaps _maps;
    readonly Dictionary<int, ColorTarget> _targets;
    SampledTarget? _samples;
    Int2 _size;
    int _count;

    public WorldRenderer(ScreenPass screen, Dictionary<int, uint> textures, Dictionary<int, ColorTarget> targets)
    {
        _targets = targets;
        _batches = new(textures);
        _maps = new(_batches, screen);
    }

    /// <summary>How many samples each pixel has: 4 for smooth edges, 1 for speed.</summary>
    public int Samples { get; set; } = 4;

    public void Draw(WorldPicture world)
    {
        Rlgl.DrawRenderBatchActive();
        _batches.Begin();
        var light = world.IsMain ? _maps.Follow(world) : _maps.Unshaded;
        if (world.Target == 0) Prepare(world.Size);
        uint framebuffer = world.Target == 0 ? _samples?.Framebuffer ?? 0 : _targets[world.Target].Framebuffer;
        if (world.ClearColor is { } clear) Clear(clear);
        ScreenPass.Begin(framebuffer, world.Size.X, world.Size.Y, clear: world.ClearColor != null);
        DrawLayers(world, light);
        if (framebuffer != 0 && world.Target == 0) Gl.Resolve(framebuffer, 0, world.Size.X, world.Size.Y);
        (world.DrawCalls, world.Triangles) = (_batches.DrawCalls, _batches.Triangles);
        Finish();
    }

    public void Dispose() => _samples?.Dispose();

    void DrawLayers(WorldPicture world, in WorldLight light)
    {
        _batches.Draw(world, light, Layer.Solid);
        _batches.Draw(world, light, Layer.Water);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableDepthMask();
        _batches.Draw(world, light, Layer.Blended);
        Rlgl.EnableDepthMask();
    }

    /// <summary>raylib assumes this state.</summary>
    static void Finish()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
    }

    void Prepare(Int2 size)
    {
        if (size == _size && _count == Samples) return;
        (_size, _count) = (size, Samples);
        _samples?.Dispose();
        _samples = Samples > 1 ? new(size.X, size.Y, Samples) : null;
    }

    static void Clear(Color32 color) => Rlgl.ClearColor(color.R, color.G, color.B, color.A);
}

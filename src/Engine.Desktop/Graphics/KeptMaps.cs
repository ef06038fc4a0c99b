using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Shadows and the openness of the sky. What stands still is drawn into them only when something was built, or when the
/// camera leaves their box; vehicles are added every frame.
/// </summary>
sealed class KeptMaps
{
    const float Reach = 0.6f;                                            // of the way to the point looked at
    const int ShadowSize = 2048, CanopySize = 1024;

    readonly BatchPass _batches;
    readonly ScreenPass _screen;
    readonly ShaderProgram _heights = new("screen", "canopy");
    readonly DepthTarget _still = new(ShadowSize), _shadows = new(ShadowSize);
    readonly ColorTarget _canopy = new(CanopySize, CanopySize, PixelFormat.UncompressedR16);
    readonly ColorTarget _swap = new(CanopySize, CanopySize, PixelFormat.UncompressedR16);
    Vector4 _shadowBox;
    Vector3 _canopyArea, _sun;
    Matrix4x4 _shadowMatrix;
    int _version = -1;

    public KeptMaps(BatchPass batches, ScreenPass screen)
    {
        (_batches, _screen) = (batches, screen);
        Gl.CompareDepth(_shadows.Texture);
    }

    /// <summary>For pictures that take no shadow: every point is nearer to the sun than any caster.</summary>
    public WorldLight Unshaded => new(_shadows.Texture, new Matrix4x4 { M43 = -1 }, _canopy.Texture, new(1e6f, 1e6f, 1, 1));

    public WorldLight Follow(WorldPicture world)
    {
        var area = world.Ambience.MapArea;
        bool built = _version != world.Scenery.StillVersion;
        _version = world.Scenery.StillVersion;
        if (built || area != _canopyArea) DrawCanopy(world, area);
        bool shaded = world.Ambience.ShadowDistance > 0;
        if (shaded) DrawShadows(world, built);
        var corner = new Vector4(area.X - area.Z / 2, area.Y - area.Z / 2, 1 / area.Z, 1 / area.Z);
        return new(_shadows.Texture, shaded ? _shadowMatrix : new Matrix4x4 { M43 = -1 }, _canopy.Texture, corner);
    }

    /// <summary>The whole map from above, turned into heights and blurred: what rises around a point hides sky from it.</summary>
    void DrawCanopy(WorldPicture world, Vector3 area)
    {
        _canopyArea = area;
        var middle = new Vector3(area.X, 0, area.Y);
        var view = Matrix4x4.CreateLookAtLeftHanded(middle with { Y = 40 }, middle, Vector3.UnitZ) * Flat(area.Z, area.Z, 0, 50);
        ScreenPass.Begin(_still.Framebuffer, ShadowSize, ShadowSize);
        _batches.DrawDepth(world, view, ShadowSize, moving: false);
        _shadowBox = default;                                            // the same texture keeps the shadows
        _screen.Copy(_heights, _still.Texture, _canopy);
        _screen.Soften(_canopy, _swap, rounds: 3, width: 1.6f);
    }

    void DrawShadows(WorldPicture world, bool built)
    {
        const float zoomStep = 1.25f;                                    // in steps, so that zooming seldom redraws them
        float wanted = MathF.Max(1, MathF.Min(world.Distance * Reach, world.Ambience.ShadowDistance));
        float reach = MathF.Pow(zoomStep, MathF.Ceiling(MathF.Log(wanted, zoomStep))), step = reach / 4;
        var focus = world.Eye + world.Forward * world.Distance + world.Forward with { Y = 0 } * world.Distance * 0.12f;
        var box = new Vector4(MathF.Round(focus.X / step) * step, 0, MathF.Round(focus.Z / step) * step, reach + step);
        Gl.SlopeBias(1.5f, 2);
        if (built || box != _shadowBox || world.Sun != _sun) DrawStill(world, box);
        Gl.Resolve(_still.Framebuffer, _shadows.Framebuffer, ShadowSize, ShadowSize, Gl.DepthBit);
        ScreenPass.Begin(_shadows.Framebuffer, ShadowSize, ShadowSize, clear: false);
        _batches.DrawDepth(world, _shadowMatrix, ShadowSize, moving: true);
        Gl.SlopeBias(0, 0);
    }

    void DrawStill(WorldPicture world, Vector4 box)
    {
        (_shadowBox, _sun) = (box, world.Sun);
        var center = new Vector3(box.X, 0, box.Z);
        var view = Matrix4x4.CreateLookAtLeftHanded(center + world.Sun * 200, center, Vector3.UnitY);
        _shadowMatrix = view * Flat(box.W * 2, box.W * 1.7f, 20, 400);
        ScreenPass.Begin(_still.Framebuffer, ShadowSize, ShadowSize);
        _batches.DrawDepth(world, _shadowMatrix, ShadowSize, moving: false);
    }

    static Matrix4x4 Flat(float width, float height, float near, float far) => Camera.Flat(width, height, near, far);
}

namespace Engine.Desktop;

/// <summary>
/// Maps of the shadows and of how much sky each place sees. Static things are only drawn again when something was built or, for the
/// shadows, when the camera leaves the area of the map. Vehicles are added to the shadows every frame.
/// </summary>
/// <param name="size">The width and height of the shadow map in pixels. The map of the sky usually has half of it.</param>
sealed class ShadowMaps(BatchPass batches, ScreenPass screen, int size)
{
    const float Reach = 0.6f;                                            // a share of the distance to the point that the camera looks at
    const float Softness = 1.6f / 1024;                                  // a share of the map's width

    const float Darkness = 0.62f;                                        // how dark a place is that sees no sky

    static readonly Vector4 Nowhere = new(1e6f, 1e6f, 1, 1);

    readonly ShaderProgram _heights = new("screen", "canopy");
    readonly DepthTarget _still = new(size, size), _shadows = Comparing(size);
    ColorTarget _canopy = new(size / 2, size / 2, PixelFormat.UncompressedR16);
    ColorTarget _swap = new(size / 2, size / 2, PixelFormat.UncompressedR16);
    Vector4 _shadowBox;
    Vector3 _canopyArea, _sun;
    float _canopyRadius;
    Matrix4x4 _shadowMatrix;
    int _version = -1;

    /// <summary>
    /// The light for pictures without shadows: every point counts as nearer to the sun than anything that could cast one.
    /// </summary>
    public WorldLight WithoutShadows => new(_shadows.Texture, new Matrix4x4 { M43 = -1 }, _canopy.Texture, Nowhere, 0);

    public WorldLight Follow(WorldPicture world)
    {
        var (area, shading) = (world.Ambience.MapArea, Host.Current.Get<Shading>());
        bool built = _version != world.Scenery.StaticVersion;
        _version = world.Scenery.StaticVersion;
        bool resized = ResizeCanopy(shading.Downsample ? size / 2 : size);
        if (built || resized || area != _canopyArea || shading.Radius != _canopyRadius) DrawCanopy(world, area, shading.Radius);
        bool shaded = shading.Shadows && world.Ambience.ShadowDistance > 0;
        if (shaded) DrawShadows(world, built);
        var corner = new Vector4(area.X - area.Z / 2, area.Y - area.Z / 2, 1 / area.Z, 1 / area.Z);
        float darkness = shading.Occlusion ? Darkness * shading.Intensity : 0;
        return new(_shadows.Texture, shaded ? _shadowMatrix : new Matrix4x4 { M43 = -1 }, _canopy.Texture, corner, darkness);
    }

    bool ResizeCanopy(int width)
    {
        if (_canopy.Width == width) return false;
        _canopy = ColorTarget.Fitting(_canopy, new(width, width), PixelFormat.UncompressedR16);
        _swap = ColorTarget.Fitting(_swap, new(width, width), PixelFormat.UncompressedR16);
        return true;
    }

    /// <summary>Draws the whole map from above, as blurred heights: what rises around a point hides a part of the sky from it.</summary>
    void DrawCanopy(WorldPicture world, Vector3 area, float radius)
    {
        (_canopyArea, _canopyRadius) = (area, radius);
        var middle = new Vector3(area.X, 0, area.Y);
        var view = Matrix4x4.CreateLookAtLeftHanded(middle with { Y = 40 }, middle, Vector3.UnitZ) * Flat(area.Z, area.Z, 0, 50);
        ScreenPass.Begin(_still.Framebuffer, size, size);
        batches.DrawDepth(world, view, size, moving: false);
        _shadowBox = default;                                            // the shadows used the same texture and are lost
        screen.Copy(_heights, _still.Texture, _canopy);
        screen.BlurInPlace(_canopy, _swap, rounds: 3, width: Softness * radius * _canopy.Width);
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
        Gl.Resolve(_still.Framebuffer, _shadows.Framebuffer, size, size, Gl.DepthBit);
        ScreenPass.Begin(_shadows.Framebuffer, size, size, clear: false);
        batches.DrawDepth(world, _shadowMatrix, size, moving: true);
        Gl.SlopeBias(0, 0);
    }

    void DrawStill(WorldPicture world, Vector4 box)
    {
        (_shadowBox, _sun) = (box, world.Sun);
        var center = new Vector3(box.X, 0, box.Z);
        var view = Matrix4x4.CreateLookAtLeftHanded(center + world.Sun * 200, center, Vector3.UnitY);
        _shadowMatrix = view * Flat(box.W * 2, box.W * 1.7f, 20, 400);
        ScreenPass.Begin(_still.Framebuffer, size, size);
        batches.DrawDepth(world, _shadowMatrix, size, moving: false);
    }

    static DepthTarget Comparing(int size)
    {
        var target = new DepthTarget(size, size);
        Gl.CompareDepth(target.Texture);
        return target;
    }

    static Matrix4x4 Flat(float width, float height, float near, float far) => Camera.Flat(width, height, near, far);
}

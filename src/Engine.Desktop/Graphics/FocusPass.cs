namespace Engine.Desktop;

/// <summary>Blurs what is much nearer or further away than the subject of the camera.</summary>
sealed class FocusPass(BatchPass batches, ScreenPass screen)
{
    const int Shrink = 2, Rounds = 2;

    readonly ShaderProgram _shader = new("screen", "focus");
    DepthTarget? _depth;
    ColorTarget? _whole, _small, _swap;

    /// <param name="world">The picture that was just drawn.</param>
    /// <param name="target">The framebuffer that holds it.</param>
    public void Draw(WorldPicture world, uint target)
    {
        var size = world.Size;
        Fit(size);
        ScreenPass.Begin(_depth!.Framebuffer, size.X, size.Y);
        batches.DrawDepth(world, world.ViewProjection, size.Y);
        Gl.Resolve(target, _whole!.Framebuffer, size.X, size.Y);
        screen.Copy(screen.Blur, _whole.Texture, _small!, new Vector2(0.6f / size.X, 0.6f / size.Y));
        screen.BlurInPlace(_small!, _swap!, Rounds, width: 1);
        ScreenPass.Begin(target, size.X, size.Y, clear: false);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        _shader.Use();
        _shader.SetTexture("depth", 1, _depth.Texture);
        _shader.Set("sharp", SharpDepths(world));
        screen.Draw(_shader, _small!.Texture, default);
    }

    /// <summary>Returns the depths at which the blur ends before the subject, and begins behind it, each with its other end.</summary>
    static Vector4 SharpDepths(WorldPicture world)
    {
        float range = world.Ambience.FocusRange;
        float subject = world.Ambience.FocusDistance > 0 ? world.Ambience.FocusDistance : world.Distance;
        return new(Depth(subject - 2 * range) - 1e-6f, Depth(subject - range), Depth(subject + range), Depth(subject + 3 * range));

        float Depth(float distance)
        {
            var point = Vector4.Transform(new Vector4(world.Eye + world.Forward * MathF.Max(distance, 0.1f), 1), world.ViewProjection);
            return MathF.Max(point.Z / point.W * 0.5f + 0.5f, 0);
        }
    }

    void Fit(Int2 size)
    {
        if (_whole?.Width != size.X || _whole.Height != size.Y)
        {
            _depth?.Dispose();
            _depth = new(size.X, size.Y);
        }
        Int2 small = new(Math.Max(1, size.X / Shrink), Math.Max(1, size.Y / Shrink));
        _whole = ColorTarget.Fitting(_whole, size);
        _small = ColorTarget.Fitting(_small, small);
        _swap = ColorTarget.Fitting(_swap, small);
    }
}

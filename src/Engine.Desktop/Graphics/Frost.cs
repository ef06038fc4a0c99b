namespace Engine.Desktop;

/// <summary>A copy of the window, shown in place of the world: blurred while something covers that, sharp while another place comes.</summary>
sealed class Frost(ScreenPass screen) : IDisposable
{
    const int Shrink = 2, Rounds = 3;
    const float FadeTime = 0.5f;

    ColorTarget? _whole, _small, _swap, _before;
    double _fadesSince;
    bool _isSharp;

    /// <summary>0 still shows the picture before this one, 1 only this one.</summary>
    float Share => Math.Min(1, (float)(Clock.Now - _fadesSince) / FadeTime);

    /// <summary>Until then every frame looks different.</summary>
    public bool IsFading { get; private set; }

    /// <summary>Drivers compile at the first use: better while the player looks around than when his first popup opens.</summary>
    public void Rehearse(Int2 size)
    {
        if (_whole != null) return;
        Keep(WorldPicture.FrostSize(size), FrozenLook.Frost);
        Draw(size, 1);
        IsFading = true;
        Draw(size, 1);
    }

    /// <summary>So much of the window, from its lower left corner, holds the picture.</summary>
    public void Keep(Int2 size, FrozenLook look)
    {
        bool fits = _whole?.Width == size.X && _whole.Height == size.Y;
        if (!fits) Resize(size);
        (IsFading, _fadesSince, _isSharp) = (fits && look == FrozenLook.FadingFrost, Clock.Now, look == FrozenLook.Sharp);
        Rlgl.DrawRenderBatchActive();
        Gl.Resolve(0, _whole!.Framebuffer, size.X, size.Y);
        if (_isSharp) return;
        (_small, _before) = (_before, _small);
        screen.Copy(screen.Blur, _whole.Texture, _small!, new Vector2(0.6f / size.X, 0.6f / size.Y));
        screen.Soften(_small!, _swap!, Rounds, width: 1);
    }

    /// <param name="size">The window's.</param>
    /// <param name="cover">How much of what the window shows already it covers.</param>
    public void Draw(Int2 size, float cover)
    {
        if (_whole == null || _small == null) return;
        Rlgl.DrawRenderBatchActive();
        ScreenPass.Begin(0, size.X, size.Y, clear: false);
        if (cover < 1)
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendMode(BlendMode.Alpha);
        }
        screen.Plain.Use();
        screen.Plain.Set("share", cover);
        screen.Draw(IsFading ? Mixed(Share) : screen.Plain, (_isSharp ? _whole : _small).Texture, default);
        WorldRenderer.Finish();
    }

    public void Dispose()
    {
        _whole?.Dispose();
        _small?.Dispose();
        _swap?.Dispose();
        _before?.Dispose();
    }

    ShaderProgram Mixed(float share)
    {
        IsFading = share < 1;
        screen.Mix.Use();
        screen.Mix.SetTexture("before", 1, _before!.Texture);
        screen.Mix.Set("share", share);
        return screen.Mix;
    }

    void Resize(Int2 size)
    {
        Dispose();
        var (width, height) = (Math.Max(1, size.X / Shrink), Math.Max(1, size.Y / Shrink));
        _whole = new(size.X, size.Y, PixelFormat.UncompressedR8G8B8A8);
        _small = new(width, height, PixelFormat.UncompressedR8G8B8A8);
        _before = new(width, height, PixelFormat.UncompressedR8G8B8A8);
        _swap = new(width, height, PixelFormat.UncompressedR8G8B8A8);
    }
}

namespace Engine.Desktop;

/// <summary>
/// A copy of the window that replaces the world: blurred while something covers that, sharp while it fades into another place.
/// </summary>
sealed class FrozenPicture(ScreenPass screen) : IDisposable
{
    const int Shrink = 2, Rounds = 3;
    const float FadeTime = 0.5f;

    ColorTarget? _whole, _small, _swap, _before, _sharp;
    double _fadesSince;
    bool _isSharp, _wasSharp;

    /// <summary>How far this picture has replaced the previous one, from 0 to 1.</summary>
    float Share => Math.Min(1, (float)(Clock.Now - _fadesSince) / (_wasSharp ? WorldPainter.CoverTime : FadeTime));

    /// <summary>Whether this picture is still replacing the previous one, so that every frame looks different.</summary>
    public bool IsFading { get; private set; }

    /// <summary>
    /// Draws once in advance, since drivers compile shaders at their first use: that would otherwise delay the player's first popup.
    /// </summary>
    public void WarmUp(Int2 size)
    {
        if (_whole != null) return;
        Keep(WorldPicture.FrostSize(size), FrozenLook.Frost);
        Draw(size, 1);
        IsFading = true;
        Draw(size, 1);
    }

    /// <summary>Keeps a copy of the window. The picture takes up this size of it, from the lower left corner.</summary>
    public void Keep(Int2 size, FrozenLook look)
    {
        (_wasSharp, _isSharp, _fadesSince) = (_isSharp, look == FrozenLook.Sharp, Clock.Now);
        Rlgl.DrawRenderBatchActive();
        if (_isSharp)
        {
            IsFading = false;
            _sharp = ColorTarget.Fitting(_sharp, size);
            Gl.Resolve(0, _sharp.Framebuffer, size.X, size.Y);
            return;
        }
        var whole = _whole;
        Fit(size);
        IsFading = look == FrozenLook.FadingFrost && (_whole == whole || _wasSharp);
        Gl.Resolve(0, _whole!.Framebuffer, size.X, size.Y);
        (_small, _before) = (_before, _small);
        screen.Copy(screen.Blur, _whole.Texture, _small!, new Vector2(0.6f / size.X, 0.6f / size.Y));
        screen.BlurInPlace(_small!, _swap!, Rounds, width: 1);
    }

    /// <param name="size">The size of the window.</param>
    /// <param name="cover">How opaque the picture is over what the window already shows, from 0 to 1.</param>
    public void Draw(Int2 size, float cover)
    {
        if ((_isSharp ? _sharp : _small) is not { } picture) return;
        Rlgl.DrawRenderBatchActive();
        ScreenPass.Begin(0, size.X, size.Y, clear: false);
        if (cover < 1)
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendMode(BlendMode.Alpha);
        }
        screen.Plain.Use();
        screen.Plain.Set("share", cover);
        screen.Draw(IsFading ? Mixed(Share) : screen.Plain, picture.Texture, default);
        WorldRenderer.Finish();
    }

    public void Dispose()
    {
        _whole?.Dispose();
        _small?.Dispose();
        _swap?.Dispose();
        _before?.Dispose();
        _sharp?.Dispose();
    }

    ShaderProgram Mixed(float share)
    {
        IsFading = share < 1;
        screen.Mix.Use();
        screen.Mix.SetTexture("before", 1, (_wasSharp ? _sharp : _before)!.Texture);
        screen.Mix.Set("share", share);
        return screen.Mix;
    }

    void Fit(Int2 size)
    {
        Int2 small = new(Math.Max(1, size.X / Shrink), Math.Max(1, size.Y / Shrink));
        _whole = ColorTarget.Fitting(_whole, size);
        _small = ColorTarget.Fitting(_small, small);
        _before = ColorTarget.Fitting(_before, small);
        _swap = ColorTarget.Fitting(_swap, small);
    }
}

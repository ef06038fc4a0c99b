namespace Engine.Desktop;

/// <summary>A copy of the window, shown in place of the world: blurred while something covers that, sharp while another place comes.</summary>
sealed class Frost(ScreenPass screen) : IDisposable
{
    const int Shrink = 2, Rounds = 3;
    const float FadeTime = 0.5f;

    ColorTarget? _whole, _small, _swap, _before, _sharp;
    double _fadesSince;
    bool _isSharp, _wasSharp;

    /// <summary>0 still shows the picture before this one, 1 only this one.</summary>
    float Share => Math.Min(1, (float)(Clock.Now - _fadesSince) / (_wasSharp ? WorldPainter.CoverTime : FadeTime));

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
        screen.Soften(_small!, _swap!, Rounds, width: 1);
    }

    /// <param name="size">The window's.</param>
    /// <param name="cover">How much of what the window shows already it covers.</param>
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

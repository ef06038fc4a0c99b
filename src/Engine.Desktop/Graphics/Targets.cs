namespace Engine.Desktop;

/// <summary>A depth texture that can be drawn into.</summary>
sealed class DepthTarget : IDisposable
{
    public readonly uint Framebuffer = Rlgl.LoadFramebuffer(), Texture;

    public DepthTarget(int width, int height)
    {
        Texture = Rlgl.LoadTextureDepth(width, height, false);
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.EnableFramebuffer(Framebuffer);
        Gl.DepthOnly();
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Unloading the framebuffer also deletes its texture.</summary>
    public void Dispose() => Rlgl.UnloadFramebuffer(Framebuffer);
}

/// <summary>A texture that can be drawn into.</summary>
sealed unsafe class ColorTarget : IDisposable
{
    public readonly uint Framebuffer = Rlgl.LoadFramebuffer(), Texture;
    public readonly int Width, Height;

    public ColorTarget(int width, int height, PixelFormat format, bool depth = false)
    {
        (Width, Height) = (width, height);
        Texture = Rlgl.LoadTexture(null, width, height, format, 1);
        Gl.SetLinearFilter(Texture);
        Rlgl.FramebufferAttach(Framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!depth) return;
        uint buffer = Rlgl.LoadTextureDepth(width, height, true);
        Rlgl.FramebufferAttach(Framebuffer, buffer, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }

    /// <summary>Returns the old target if it has this size; otherwise disposes it and returns a new one.</summary>
    public static ColorTarget Fitting(ColorTarget? old, Int2 size, PixelFormat format = PixelFormat.UncompressedR8G8B8A8)
    {
        if (old?.Width == size.X && old.Height == size.Y) return old;
        old?.Dispose();
        return new(size.X, size.Y, format);
    }

    /// <summary>Unloading the framebuffer also deletes its depth buffer.</summary>
    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(Framebuffer);
        Rlgl.UnloadTexture(Texture);
    }
}

/// <summary>Colour and depth with several samples a pixel, to be averaged onto the screen.</summary>
sealed class SampledTarget : IDisposable
{
    public readonly uint Framebuffer = Rlgl.LoadFramebuffer();
    readonly uint _color;

    public SampledTarget(int width, int height, int samples)
    {
        Rlgl.EnableFramebuffer(Framebuffer);
        _color = Gl.AttachSamples(width, height, samples, isDepth: false);
        Gl.AttachSamples(width, height, samples, isDepth: true);
        if (!Rlgl.FramebufferComplete(Framebuffer)) throw new InvalidOperationException("The multisampled framebuffer is incomplete.");
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Unloading the framebuffer also deletes its depth buffer.</summary>
    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(Framebuffer);
        Gl.DeleteRenderbuffer(_color);
    }
}

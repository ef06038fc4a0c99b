namespace Engine.Desktop;

/// <summary>Passes that run a shader over a whole picture.</summary>
sealed unsafe class ScreenPass
{
    readonly uint _corners;

    public ScreenPass()
    {
        _corners = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_corners);
        float* corners = stackalloc float[] { -1, -1, 3, -1, -1, 3 };
        Rlgl.LoadVertexBuffer(corners, 6 * sizeof(float), false);
        GpuMesh.Attributes(0, 0, 2 * sizeof(float), (2, false));
        Rlgl.DisableVertexArray();
    }

    public ShaderProgram Blur => field ??= new("screen", "blur");
    public ShaderProgram Plain => field ??= new("screen", "copy");
    public ShaderProgram Mix => field ??= new("screen", "mix");

    /// <summary>Makes a framebuffer (0 is the window) the one that is drawn on.</summary>
    public static void Begin(uint framebuffer, int width, int height, bool clear = true)
    {
        if (framebuffer == 0) Rlgl.DisableFramebuffer(); else Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        if (clear) Rlgl.ClearScreenBuffers();
    }

    /// <summary>Runs a shader from a texture onto a target.</summary>
    public void Copy(ShaderProgram shader, uint source, ColorTarget target, Vector2 stride = default)
    {
        Begin(target.Framebuffer, target.Width, target.Height);
        Draw(shader, source, stride);
    }

    public void Draw(ShaderProgram shader, uint source, Vector2 stride)
    {
        Rlgl.DisableDepthTest();
        shader.Use();
        shader.SetTexture("source", 0, source);
        shader.Set("stride", stride);
        Fill();
    }

    /// <summary>Runs the shader in use over the whole picture.</summary>
    public void Fill()
    {
        Rlgl.EnableVertexArray(_corners);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Blurs a picture in place, a little wider with every round.</summary>
    public void BlurInPlace(ColorTarget picture, ColorTarget swap, int rounds, float width)
    {
        for (int i = 0; i < rounds; i++)
        {
            Copy(Blur, picture.Texture, swap, new Vector2(width / picture.Width, 0));
            Copy(Blur, swap.Texture, picture, new Vector2(0, width / picture.Height));
        }
    }
}

using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Draws the interface: quads in a vertex buffer, with one draw call for each run of quads that read the same texture.</summary>
sealed unsafe class UiRenderer
{
    const int MostQuads = 16384;                                         // indexes have 16 bits

    ShaderProgram? _shader;
    readonly ScreenPass _screen;
    readonly Textures _textures;
    readonly List<Buffer> _buffers = [];
    UiPicture? _uploaded;
    ColorTarget? _below;
    int _version = -1;

    readonly record struct Buffer(uint VertexArray, uint Vertices);

    public UiRenderer(ScreenPass screen, Textures textures) => (_screen, _textures) = (screen, textures);

    /// <summary>Whether a light runs over some part of the interface: then its picture changes although its quads don't.</summary>
    public bool HasMovingLight { get; private set; }

    public void Draw(UiPicture ui, Int2 window)
    {
        Upload(ui);
        if (ui.Draws.Count > 0) Show(ui, window);
    }

    /// <summary>Draws the interface of the last frame again.</summary>
    public void Redraw(Int2 window)
    {
        if (_uploaded != null) Show(_uploaded, window);
    }

    void Show(UiPicture ui, Int2 window)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.DisableBackfaceCulling();                                   // flipped quads are drawn, too
        var draws = CollectionsMarshal.AsSpan(ui.Draws);
        while (!draws.IsEmpty)
        {
            int alike = 1;
            while (alike < draws.Length && draws[alike].Alpha == draws[0].Alpha) alike++;
            if (draws[0].Alpha < 1) DrawFading(ui, draws[..alike], window);
            else Draw(draws[..alike], window);
            draws = draws[alike..];
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>
    /// Draws the quads in full, then blends in a copy of what was below them. Drawn half transparent one by one, quads would shine through
    /// the ones in front of them.
    /// </summary>
    void DrawFading(UiPicture ui, ReadOnlySpan<UiDraw> draws, Int2 window)
    {
        Vector2 min = window, max = default;
        int first = draws[0].FirstQuad, end = draws[^1].FirstQuad + draws[^1].Quads;
        foreach (ref readonly var vertex in CollectionsMarshal.AsSpan(ui.Vertices)[(first * 4)..(end * 4)])
            (min, max) = (Vector2.Min(min, vertex.Position), Vector2.Max(max, vertex.Position));
        min = Vector2.Max(min, default);
        if (max.X <= min.X || max.Y <= min.Y) return;
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)min.X, (int)min.Y, (int)(max.X - min.X) + 2, (int)(max.Y - min.Y) + 2);
        _below = ColorTarget.Fitting(_below, window);
        Gl.Resolve(0, _below.Framebuffer, window.X, window.Y);
        Draw(draws, window);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        _screen.Plain.Use();
        _screen.Plain.Set("share", 1 - draws[0].Alpha);
        _screen.Draw(_screen.Plain, _below.Texture, default);
        Rlgl.DisableScissorTest();
    }

    void Draw(ReadOnlySpan<UiDraw> draws, Int2 window)
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        _shader ??= new("ui", "ui");
        _shader.Use();
        _shader.Set("screen", (Vector2)window);
        _shader.Set("time", (float)(Clock.Real % 3600));
        foreach (var draw in draws) Draw(draw);
    }

    void Draw(UiDraw draw)
    {
        if (_textures.Find(draw.Texture) is { } page) _shader!.SetTexture("page", 0, page);
        for (int first = draw.FirstQuad, left = draw.Quads; left > 0;)
        {
            int offset = first % MostQuads, count = Math.Min(left, MostQuads - offset);
            Rlgl.EnableVertexArray(_buffers[first / MostQuads].VertexArray);
            Rlgl.DrawVertexArrayElements(offset * 6, count * 6, null);
            (first, left) = (first + count, left - count);
        }
    }

    /// <summary>Sends the vertices to the graphics card, unless nothing has changed since the last time.</summary>
    public void Upload(UiPicture ui)
    {
        if (_uploaded == ui && _version == ui.Version) return;
        (_uploaded, _version) = (ui, ui.Version);
        var vertices = CollectionsMarshal.AsSpan(ui.Vertices);
        HasMovingLight = false;
        for (int i = 0; i < vertices.Length; i += 4) HasMovingLight |= vertices[i].Look == UiLook.Shine;
        for (int i = 0; vertices.Length > 0; i++)
        {
            if (i == _buffers.Count) _buffers.Add(CreateBuffer());
            var part = vertices[..Math.Min(vertices.Length, MostQuads * 4)];
            fixed (UiVertex* data = part) Rlgl.UpdateVertexBuffer(_buffers[i].Vertices, data, part.Length * sizeof(UiVertex), 0);
            vertices = vertices[part.Length..];
        }
    }

    static Buffer CreateBuffer()
    {
        uint array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        uint vertices = Rlgl.LoadVertexBuffer(null, MostQuads * 4 * sizeof(UiVertex), true);
        DescribeVertex();
        ushort[] indices = new ushort[MostQuads * 6];
        for (int i = 0; i < indices.Length; i++) indices[i] = (ushort)(i / 6 * 4 + "\0\x1\x2\0\x2\x3"[i % 6]);
        fixed (ushort* data = indices) Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return new(array, vertices);
    }

    static void DescribeVertex()
    {
        const int single = 0x1406, unsignedByte = 0x1401, unsignedShort = 0x1403;
        uint at = 0;
        int offset = 0;
        foreach (var (count, type, share) in new[]
        {
            (2, single, false), (2, single, false), (2, single, false), (4, unsignedByte, true),
            (2, unsignedByte, false), (1, unsignedShort, false), (4, unsignedShort, false),
        })
        {
            Rlgl.SetVertexAttribute(at, count, type, share, sizeof(UiVertex), offset);
            Rlgl.EnableVertexAttribute(at++);
            offset += count * (type == single ? 4 : type == unsignedShort ? 2 : 1);
        }
    }
}

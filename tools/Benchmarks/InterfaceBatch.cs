/*
 * Measures the interface's frame in three cases, with one graphic changed, with the list scrolled
 * and with nothing changed, against drawing the same number of quads with Raylib. The constructor
 * loads a scene in a headless game and then opens a real window for the Raylib side. Both sides
 * share the quad count, which is read from the vertices of the game's device.
 */
using Corvane.Common.Localization;
using Raylib_cs;

namespace Hollowmere.Benchmarks;

/// <summary>Compares collecting a popup's quads up to the draw call with drawing as many one by one. Neither side uploads them.</summary>
public sealed class InterfaceBatch : Topic
{
    const int Width = 1280, Height = 720;

    readonly HeadlessGame _game = Headless.Start(Path.Combine(AppContext.BaseDirectory, "content"), Width, Height);
    readonly ScrollView _list;
    readonly Graphic _one;
    readonly Texture2D _texture;

    public InterfaceBatch()
    {
        LocalizationProvider.SetActiveInstance(new KestraLocalization());
        Scenes.Load("DemoScene");
        // Fifty steps give the scene two seconds of its own time and the workers at least half a
        // second of real time.
        for (int i = 0; i < 50; i++)
        {
            _game.Run(seconds: 0.04f);
            Thread.Sleep(10);                                            // leaves the workers time to paint the pictures
        }
        _list = Scenes.Active.Roots[0].GetInChildren<ScrollView>()!;
        _one = _list.Content.GetInChildren<Graphic>()!;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Raylib needs an open window before it can load a texture.
        Raylib.InitWindow(Width, Height, "Benchmark");
        _texture = Raylib.LoadTextureFromImage(Raylib.GenImageColor(64, 64, Raylib_cs.Color.White));
    }

    /// <summary>
    /// A quad has four vertices.
    /// </summary>
    int Quads => _game.Device.Interface!.Vertices.Count / 4;

    public override void Measure()
    {
        Console.WriteLine($"           {Quads} quads");
        Ratio("one thing changed / all quads through DrawTexturePro", 0.5, ChangeOne, DrawOneByOne);
        Ratio("the list scrolls / all quads through DrawTexturePro", 0.3, Scroll, DrawOneByOne);
        Ratio("nothing changed / all quads through DrawTexturePro", 0.15, static () => Loop.Frame(0), DrawOneByOne);
        Garbage("a hundred frames in which nothing changed", 0, static () => Repeat(100));
    }

    public override void Dispose()
    {
        _game.Dispose();
        Raylib.CloseWindow();
        base.Dispose();
    }

    static void Repeat(int frames)
    {
        for (int i = 0; i < frames; i++) Loop.Frame(0);
    }

    void ChangeOne()
    {
        _one.Redraw();
        Loop.Frame(0);
    }

    void Scroll()
    {
        // The list jumps between 0 and 30, so that every call really moves it.
        _list.Content.AnchoredPosition = new(0, _list.Content.AnchoredPosition.Y > 0 ? 0 : 30);
        Loop.Frame(0);
    }

    void DrawOneByOne()
    {
        Raylib.BeginDrawing();
        var part = new Rectangle(0, 0, 64, 64);
        // The quads lie in rows of 100: number 250 is drawn at x 600, y 40.
        for (int i = Quads; i > 0; i--)
            Raylib.DrawTexturePro(_texture, part, new Rectangle(i % 100 * 12, i / 100 * 20, 30, 20), default, 0, Raylib_cs.Color.White);
    }
}

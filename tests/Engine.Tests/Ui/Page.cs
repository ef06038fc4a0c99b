using System.Numerics;

namespace Engine.Tests.Ui;

/// <summary>A canvas with the content of a test, and a simulated mouse and keyboard.</summary>
sealed class Page : IDisposable
{
    readonly ContentFolder _content;

    /// <summary>The game's own content.</summary>
    public static string Shipped { get; } = FindContent();

    public Page(string xml, int width = 1920, int height = 1080)
    {
        _content = new(
            ("scenes/Page.xml", $"<Scene><Canvas id='Canvas'>{xml}</Canvas></Scene>"),
            ("fonts/Text.xml", "<Font file='Nunito_700Bold.ttf' />"));
        File.Copy(Path.Combine(Shipped, "fonts", "Nunito_700Bold.ttf"), Path.Combine(_content.Path, "fonts", "Nunito_700Bold.ttf"));
        Game.Device.Size = new(width, height);
        Game.Device.Hands = Use;
        Scenes.Load("Page");
        Frames(2);
        Assert.Empty(Problems);
    }

    public HeadlessGame Game => _content.Game;
    public List<string> Problems => _content.Problems;

    /// <summary>Where the pointer is, in window pixels from the lower left corner; at 1920 by 1080 a pixel is a canvas unit.</summary>
    public Vector2 Hand { get; set; }
    public bool Down { get; set; }
    public Vector2 Wheel { get; set; }
    public string Typed { get; set; } = "";
    public List<Key> Held { get; } = [];

    /// <summary>The canvas as the next frame shows it.</summary>
    public UiPicture Picture
    {
        get
        {
            Frames(1);
            return Game.Device.Interface!;
        }
    }

    public T Get<T>(string name) where T : class =>
        Scenes.FindAll<Transform>(inactive: true).Single(transform => transform.Object.Name == name).Get<T>()!;

    public UiRect Rect(string name) => Get<UiRect>(name);

    /// <summary>Where an object stands on its canvas, from the upper left corner.</summary>
    public Rect Box(string name)
    {
        var corners = new Vector3[4];
        Rect(name).GetCorners(corners);
        float height = Game.Device.Size.Y;
        return new(
            MathF.Round(corners[1].X, 1), MathF.Round(height - corners[1].Y, 1),
            MathF.Round(corners[2].X - corners[0].X, 1), MathF.Round(corners[1].Y - corners[0].Y, 1));
    }

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++) Loop.Frame(1 / 60f);
    }

    public void Point(string name)
    {
        var box = Box(name);
        Hand = new(box.Center.X, Game.Device.Size.Y - box.Center.Y);
        Frames(1);
    }

    public void Click(string name)
    {
        Point(name);
        Click();
    }

    /// <summary>Clicks where the pointer is.</summary>
    public void Click()
    {
        Down = true;
        Frames(1);
        Down = false;
        Frames(1);
    }

    public void Drag(string name, Vector2 by, int frames = 10)
    {
        Point(name);
        Down = true;
        Frames(1);
        for (int i = 0; i < frames; i++)
        {
            Hand += by / frames;
            Frames(1);
        }
        Down = false;
        Frames(1);
    }

    public void Type(string text)
    {
        Typed = text;
        Frames(1);
        Typed = "";
        Frames(1);
    }

    public void Press(params Key[] keys)
    {
        Held.AddRange(keys);
        Frames(1);
        Held.Clear();
        Frames(1);
    }

    void Use(Input input)
    {
        (input.Pointer, input.Left, input.Wheel, input.Text) = (Hand, Down, Wheel, Typed);
        Wheel = default;
        input.Down.Clear();
        input.Down.UnionWith(Held);
    }

    public void Dispose() => _content.Dispose();

    static string FindContent()
    {
        string folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "fonts")))
            folder = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(folder))!;
        return Path.Combine(folder, "content");
    }
}

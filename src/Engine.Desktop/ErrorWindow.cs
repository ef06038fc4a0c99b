namespace Engine.Desktop;

/// <summary>Tells the player in a plain window why there is no game. It needs no content, which may be what is missing.</summary>
public static class ErrorWindow
{
    const int Width = 760, Height = 360, Margin = 48;
    const float TextSize = 26, LineHeight = 36;

    static readonly Raylib_cs.Color Background = new(243, 247, 252), Ink = new(32, 54, 92);
    static readonly Raylib_cs.Color Go = new(88, 196, 68), White = new(255, 255, 255);
    static readonly Rectangle Button = new((Width - 240) / 2f, Height - Margin - 60, 240, 60);

    /// <summary>Shows the window. Returns true when the player wants to try again, false when they close it.</summary>
    /// <param name="fontFile">If there is no such file, raylib's own font is used.</param>
    public static bool Ask(string title, string words, string again, string fontFile)
    {
        RaylibLog.OpenWindow(Width, Height, title);
        Raylib.SetTargetFPS(60);
        int[] letters = [.. (words + again).Select(static letter => (int)letter).Distinct()];
        var font = File.Exists(fontFile) ? Raylib.LoadFontEx(fontFile, (int)TextSize, letters, letters.Length) : Raylib.GetFontDefault();
        var lines = Wrap(words, font);
        bool wanted = false;
        while (!wanted && !Raylib.WindowShouldClose())
        {
            wanted = Raylib.IsKeyPressed(KeyboardKey.Enter) || (Raylib.IsMouseButtonReleased(MouseButton.Left)
                && Raylib.CheckCollisionPointRec(Raylib.GetMousePosition(), Button));
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Background);
            for (int i = 0; i < lines.Count; i++) Write(lines[i], Margin + TextSize / 2 + i * LineHeight, font, Ink);
            Raylib.DrawRectangleRounded(Button, roundness: 0.3f, segments: 8, Go);
            Write(again, Button.Y + Button.Height / 2, font, White);
            Raylib.EndDrawing();
        }
        Raylib.CloseWindow();
        return wanted;
    }

    static void Write(string line, float middle, Raylib_cs.Font font, Raylib_cs.Color color)
    {
        var size = Raylib.MeasureTextEx(font, line, TextSize, 0);
        Raylib.DrawTextEx(font, line, Vector2.Round(new((Width - size.X) / 2, middle - size.Y / 2)), TextSize, 0, color);
    }

    static List<string> Wrap(string words, Raylib_cs.Font font)
    {
        var lines = new List<string> { "" };
        foreach (string word in words.Split(' '))
        {
            string longer = $"{lines[^1]} {word}".TrimStart();
            if (lines[^1] == "" || Raylib.MeasureTextEx(font, longer, TextSize, 0).X <= Width - 2 * Margin) lines[^1] = longer;
            else lines.Add(word);
        }
        return lines;
    }
}

using System.Text;

namespace Engine.Desktop;

sealed class MouseAndKeys
{
    static readonly Dictionary<KeyboardKey, Key> Keys = Pairs().ToDictionary();

    readonly StringBuilder _typed = new();

    public void Read(Input input, Int2 window, float density)
    {
        var at = Raylib.GetMousePosition() * density;
        input.Pointer = new(at.X, window.Y - at.Y);
        input.Left = Raylib.IsMouseButtonDown(MouseButton.Left);
        input.Right = Raylib.IsMouseButtonDown(MouseButton.Right);
        input.Wheel = Raylib.GetMouseWheelMoveV();
        input.Down.Clear();
        input.Pressed.Clear();
        foreach (var (theirs, ours) in Keys)
        {
            if (Raylib.IsKeyDown(theirs)) input.Down.Add(ours);
            if (Raylib.IsKeyPressedRepeat(theirs)) input.Pressed.Add(ours);
        }
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())   // also keys released within a slow frame
        {
            if (!Keys.TryGetValue((KeyboardKey)code, out var key)) continue;
            input.Down.Add(key);
            input.Pressed.Add(key);
        }
        input.Text = Typed();
    }

    string Typed()
    {
        _typed.Clear();
        for (int letter = Raylib.GetCharPressed(); letter > 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(letter)) _typed.Append(new Rune(letter));
        }
        return _typed.Length == 0 ? "" : _typed.ToString();
    }

    static IEnumerable<(KeyboardKey, Key)> Pairs()
    {
        for (int i = 0; i < 26; i++) yield return (KeyboardKey.A + i, Key.A + i);
        for (int i = 0; i < 10; i++) yield return (KeyboardKey.Zero + i, Key.D0 + i);
        for (int i = 0; i < 10; i++) yield return (KeyboardKey.Kp0 + i, Key.D0 + i);
        for (int i = 0; i < 12; i++) yield return (KeyboardKey.F1 + i, Key.F1 + i);
        foreach (var pair in new[]
        {
            (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Enter, Key.Return),
            (KeyboardKey.KpEnter, Key.Return), (KeyboardKey.Tab, Key.Tab),
            (KeyboardKey.Space, Key.Space), (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete),
            (KeyboardKey.Insert, Key.Insert), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up),
            (KeyboardKey.Down, Key.Down), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.PageUp, Key.PageUp),
            (KeyboardKey.PageDown, Key.PageDown), (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
            (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control), (KeyboardKey.LeftAlt, Key.Alt),
            (KeyboardKey.RightAlt, Key.Alt), (KeyboardKey.LeftSuper, Key.Command), (KeyboardKey.RightSuper, Key.Command),
        }) yield return pair;
    }
}

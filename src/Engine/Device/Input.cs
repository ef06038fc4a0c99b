namespace Engine;

/// <summary>What the player did with mouse and keyboard in one frame. Positions are window pixels from the lower left corner.</summary>
public sealed class Input
{
    public Vector2 Pointer { get; set; }
    public bool Left { get; set; }
    public bool Right { get; set; }
    public Vector2 Wheel { get; set; }
    public HashSet<Key> Down { get; } = [];
    public List<Key> Pressed { get; } = [];

    /// <summary>The text that was typed, as the keyboard's layout gives it.</summary>
    public string Text { get; set; } = "";
}

public enum Key
{
    None, Escape, Return, Tab, Space, Backspace, Delete, Insert, Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Shift, Control, Alt, Command,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
}

namespace Engine;

public static class Keys
{
    static Hands Hands => Host.Current.Get<Hands>();

    /// <summary>The text that was typed in this frame, as the keyboard's layout gives it.</summary>
    public static string Text => Hands.Now.Text;

    public static bool AnyDown => Hands.Now.Down.Count > 0 || Hands.Now.Pressed.Count > 0;

    public static bool Down(Key key) => Hands.Now.Down.Contains(key);

    /// <summary>Whether the key was pressed in this frame. A key that is held down repeats after a while.</summary>
    public static bool Pressed(Key key) => Hands.Now.Pressed.Contains(key) || (Down(key) && !Hands.WasDown(key));
    /// <summary>Whether the key was pressed in this frame; false while it repeats.</summary>
    public static bool JustPressed(Key key) => Pressed(key) && !Hands.WasDown(key);

    public static bool Released(Key key) => !Down(key) && Hands.WasDown(key);
}

namespace Engine;

/// <summary>Moves pointer and keys in place of the player.</summary>
sealed class ScriptedHand
{
    public Vector2 At { get; set; }
    public bool Down { get; set; }
    public bool Right { get; set; }

    /// <summary>
    /// Aims again in the very frame in which a button goes down or up, because things move and lists are rebuilt between two frames. If
    /// this method returns false, there is nothing to press any more, and no button goes down.
    /// </summary>
    public Func<bool>? Aim { get; set; }

    /// <summary>The turn of the wheel, the typed text and the pressed keys, which are only valid for one frame.</summary>
    public Vector2 Wheel { get; set; }
    public string Text { get; set; } = "";
    public List<Key> Keys { get; } = [];

    public void Read(Input input)
    {
        if (Aim?.Invoke() == false) (Down, Right) = (false, false);
        Aim = null;
        (input.Pointer, input.Left, input.Right, input.Wheel, input.Text) = (At, Down, Right, Wheel, Text);
        input.Down.Clear();
        input.Pressed.Clear();
        foreach (var key in Keys) input.Down.Add(key);
        if (Keys.Count > 0) input.Pressed.Add(Keys[^1]);
        (Wheel, Text) = (default, "");
        Keys.Clear();
    }
}

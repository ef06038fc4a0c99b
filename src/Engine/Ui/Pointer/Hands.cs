namespace Engine;

/// <summary>What the player holds down, and what is new in this frame. Everything that asks for keys or the pointer asks here.</summary>
sealed class Hands
{
    readonly HashSet<Key> _before = [];

    public Hands() => Host.Current.Loop.Input += Read;

    public Input Now { get; } = new();
    public Vector2 LastPointer { get; private set; }
    public bool LeftWasDown { get; private set; }
    public bool RightWasDown { get; private set; }

    /// <summary>A script that plays in the player's place.</summary>
    public ScriptedHand? Script { get; set; }

    public Action<Input>? PostProcess { get; set; }

    public bool WasDown(Key key) => _before.Contains(key);

    void Read()
    {
        _before.Clear();
        foreach (var key in Now.Down) _before.Add(key);
        (LastPointer, LeftWasDown, RightWasDown) = (Now.Pointer, Now.Left, Now.Right);
        (Now.Wheel, Now.Text) = (default, "");
        Now.Pressed.Clear();
        if (Script != null) Script.Read(Now);
        else Host.Current.MachineDevice.Read(Now);
        PostProcess?.Invoke(Now);
    }
}

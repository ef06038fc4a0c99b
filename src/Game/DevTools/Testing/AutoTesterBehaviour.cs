namespace Hollowmere.DevTools;

/// <summary>Clicks at random places until an error is logged or F5 is pressed. Then it logs which popups were open.</summary>
public sealed class AutoTesterBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const float HoldChance = 0.3f;

    /// <summary>Shows the place of the last click, so that a film of a test can be followed.</summary>
    [Wire] Image _click = null!;
    readonly Stack<string> _popupStack = [];
    bool _virtualPressed, _isHeld;
    Vector2 _lastPos;
    volatile bool _hasFailed;

    public bool AutoClickEnabled
    {
        get;
        set
        {
            (field, _hasFailed, _virtualPressed) = (value, false, false);
            Get<QorinStandaloneInputModule>()!.PostProcessMouseButtonEventDataHandler = value ? MockMouseButtonEventData : null;
            if (_click.Alive()) _click.SetActive(value);
        }
    }

    public void StopTesting()
    {
        if (!AutoClickEnabled) return;
        AutoClickEnabled = false;
        LogPopups();
    }

    protected override void WhenStarted() => Logger.Default.Received += Hear;

    protected override void WhenDestroyed()
    {
        Logger.Default.Received -= Hear;
        StopTesting();
    }

    protected override void EveryFrame()
    {
        if (!AutoClickEnabled) return;
        string open = string.Join(", ", Context.Popups.GetAll(fromTop: true).Select(static popup => popup.GetType().Name));
        if (!_popupStack.TryPeek(out string? last) || last != open) _popupStack.Push(open);
        if (_hasFailed || Keys.Pressed(Key.F5)) StopTesting();
    }

    /// <summary>Receives a line of the log, on the thread that logs it. The test then stops in the next frame.</summary>
    void Hear(string condition, string stackTrace, LogType type) => _hasFailed |= type <= LogType.Error;

    void LogPopups()
    {
        Log.Debug($"Latest popups:\n{string.Concat(_popupStack.Select(static open => open + '\n'))}", nameof(AutoTesterBehaviour));
        _popupStack.Clear();
    }

    /// <summary>Presses the button in one frame and releases it in the next, at the same place or now and then at another.</summary>
    void MockMouseButtonEventData(Input input)
    {
        _virtualPressed = !_virtualPressed;
        if (_virtualPressed || _isHeld) _lastPos = GetRandomPosition();
        _isHeld = _virtualPressed && Rng.Value < HoldChance;
        _click.Transform.Position = new(_lastPos, 0);
        (input.Pointer, input.Left) = (_lastPos, _virtualPressed);
    }

    static Vector2 GetRandomPosition() => new(Rng.Range(0, Device.Size.X), Rng.Range(0, Device.Size.Y));
}

namespace Hollowmere.Ui;

/// <summary>Writes a text letter by letter. Each letter fades in.</summary>
public sealed class TextScroller : Behaviour
{
    [Wire] float _delay = 0.5f;
    [Wire] float _delayPerChar = 0.2f;

    /// <summary>How long the complete text is shown before it counts as written, in seconds.</summary>
    [Wire] float _rest;
    [Wire] Text _text = null!;

    Action? _onComplete;
    double _startTime;
    bool _isRunning;

    /// <summary>Whether letters are still missing.</summary>
    public bool IsWriting => _isRunning && _text.VisibleCharacters >= 0;

    /// <summary>Shows all letters at once.</summary>
    public void ShowAll()
    {
        _text.VisibleCharacters = -1;
        _startTime = Math.Min(_startTime, Clock.Now - _text.Plain.Length * _delayPerChar);
    }

    /// <summary>Starts to write a text, and ends one that is still being written.</summary>
    public void ScrollText(string text, Action? onComplete = null)
    {
        CleanUp();
        (_onComplete, _startTime, _isRunning) = (onComplete, Clock.Now + _delay, true);
        (_text.Value, _text.VisibleCharacters) = (text, 0);
    }

    /// <summary>Ends the writing and calls the callback that waits for its end.</summary>
    public void CleanUp()
    {
        if (!_isRunning) return;
        _isRunning = false;
        _onComplete?.Invoke();
    }

    protected override void EveryFrame()
    {
        if (!_isRunning) return;
        double time = Clock.Now - _startTime, end = _text.Plain.Length * _delayPerChar;
        _text.VisibleCharacters = time >= end ? -1 : (float)Math.Max(0, time / _delayPerChar);
        if (time >= end + _rest) CleanUp();
    }
}

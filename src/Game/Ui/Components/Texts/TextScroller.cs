namespace Hollowmere.Ui;

/// <summary>Writes a text letter by letter.</summary>
public sealed class TextScroller : Behaviour
{
    [Wire] float _delay = 0.5f;
    [Wire] float _delayPerChar = 0.2f;

    /// <summary>How long the whole text stands before it counts as written.</summary>
    [Wire] float _rest;
    [Wire] Text _text = null!;

    Action? _onComplete;
    double _startTime;
    bool _isRunning;

    /// <summary>Whether letters are still missing.</summary>
    public bool IsWriting => _isRunning && _text.VisibleCharacters >= 0;

    /// <summary>At once all letters.</summary>
    public void ShowAll()
    {
        _text.VisibleCharacters = -1;
        _startTime = Math.Min(_startTime, Clock.Now - _text.Plain.Length * _delayPerChar);
    }

    /// <summary>Ends what is being written.</summary>
    public void ScrollText(string text, Action? onComplete = null)
    {
        CleanUp();
        (_onComplete, _startTime, _isRunning) = (onComplete, Clock.Now + _delay, true);
        (_text.Value, _text.VisibleCharacters) = (text, 0);
    }

    /// <summary>Shows nothing more; who waits for the end is told.</summary>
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
        _text.VisibleCharacters = time >= end ? -1 : Math.Max(0, (int)(time / _delayPerChar));
        if (time >= end + _rest) CleanUp();
    }
}

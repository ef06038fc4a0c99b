namespace Hollowmere.Ui;

/// <summary>A badge with a word, such as "New!". It pops up when it appears.</summary>
public sealed class GameTextNotification : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _badge = null!;
    [Wire] Text _text = null!;
    [Wire, Plays("Show Hide", Reports = "OnHidden")] MotionGraph _rivu = null!;

    bool _isShown;

    public void Init(string text) => _text.Value = text;

    public void Show()
    {
        _badge.SetActive(true);
        if (!_isShown) _rivu.StopAndSendEvent("Show");
        _isShown = true;
    }

    public void Hide()
    {
        if (_isShown) _rivu.StopAndSendEvent("Hide");
        _isShown = false;
    }

    protected override void WhenCreated() => _rivu.Listen("OnHidden", () => _badge.SetActive(false));
}

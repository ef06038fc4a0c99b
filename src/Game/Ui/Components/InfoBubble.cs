namespace Hollowmere.Ui;

/// <summary>A speech bubble beside a person or a thing.</summary>
public sealed class InfoBubble : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _bubbleText = null!;
    [Wire] TextFitterBehaviour? _textFitter;
    [Wire, Plays("Reset Show Hide")] MotionGraph _rivu = null!;

    public void Init(string text)
    {
        _bubbleText.Value = text;
        _textFitter?.Recalculate();
        HideInstant();
    }

    public void Show() => _rivu.StopAndSendEvent("Show");
    public void Hide() => _rivu.StopAndSendEvent("Hide");
    public void HideInstant() => _rivu.StopAndSendEvent("Reset");

    public void HideAfter(double delaySeconds)
    {
        if (delaySeconds > 0) ScheduleOnce(Hide, delaySeconds);
        else Hide();
    }
}

namespace Hollowmere.Ui;

/// <summary>A speech bubble with a sentence. The text decides how high the bubble is.</summary>
public sealed class InfoBubble : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _bubbleText = null!;
    [Wire] TextFitterBehaviour _textFitter = null!;
    [Wire, Plays("Reset Show Hide")] MotionGraph _rivu = null!;

    /// <summary>Sets the text, and hides the bubble until <see cref="Show"/> is called.</summary>
    public void Init(string text)
    {
        _bubbleText.Value = text;
        _textFitter.Recalculate();
        HideInstant();
    }

    public void Show() => _rivu.StopAndSendEvent("Show");
    public void Hide() => _rivu.StopAndSendEvent("Hide");
    public void HideInstant() => _rivu.StopAndSendEvent("Reset");

    public void HideAfter(double delaySeconds)
    {
        if (delaySeconds <= 0) Hide();
        else ScheduleOnce(Hide, delaySeconds);
    }
}

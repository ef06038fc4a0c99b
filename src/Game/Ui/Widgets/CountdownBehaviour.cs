namespace Hollowmere.Ui;

/// <summary>Counts down to a time of the server, then shows another text.</summary>
public sealed class CountdownBehaviour : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How long after each full second the text changes, in seconds, since the scheduler may run a little early.</summary>
    const double Margin = 0.02;

    /// <summary>
    /// How far the updates may lag behind the full seconds while the text stays, in seconds. Each frame delays the next update a little;
    /// with each new text, they are scheduled anew.
    /// </summary>
    const double MaxDelay = 0.1;

    string? _textAfterExpiration, _textPrefix;
    TimeSpan? _shown;

    public DateTime ExpiresAt { get; private set; }
    public bool IsEmpty => Label.Value == "";

    /// <summary>
    /// The number of remaining seconds at which the countdown ends and the next text appears. If that text is empty, the countdown runs to
    /// 0, since the label would otherwise be empty for the last second.
    /// </summary>
    double Last => _textAfterExpiration == "" && _shown != null ? 0 : 1;

    /// <summary>The text component, on the same object or the first one below it.</summary>
    Text Label =>
        field ??= Get<Text>() ?? GetInChildren<Text>(inactive: true) ?? throw new InvalidOperationException($"{Object.Path} has no text.");

    public void Init(DateTime expiresAt, string? textAfterExpiration = null, string? textPrefix = null)
    {
        (ExpiresAt, _textAfterExpiration, _textPrefix, _shown) = (expiresAt, textAfterExpiration, textPrefix, null);
        RefreshTimeText();
    }

    /// <summary>Counts down to the start of an activity or, if it has started, to its end.</summary>
    public void Init(TimedActivity activity, string textAfterEnd, string startsInKey = "GUI439")
    {
        if (activity.HasStarted(Context.ServerTime)) Init(activity.EndsAt, textAfterEnd);
        else Init(activity.StartsAt, textPrefix: startsInKey.Translate());
    }

    /// <summary>
    /// Updates the text, and again whenever a second of the countdown is over, so that all texts with the same end change together.
    /// </summary>
    public void RefreshTimeText()
    {
        var remaining = ExpiresAt - Context.ServerTime;
        if (remaining.TotalSeconds <= Last)
        {
            SetText(_textAfterExpiration ?? "0");
            Stop();
            return;
        }
        var seen = Seen(remaining);
        double untilChange = remaining.TotalSeconds % 1;
        if (seen != _shown || untilChange < 1 - MaxDelay) Schedule(RefreshTimeText, Margin + untilChange, 1);
        if (seen == _shown) return;
        _shown = seen;
        SetText(seen.Format(TimeSpanFormat.HighestTwo));
    }

    /// <summary>Stops the countdown. Its text stays.</summary>
    public void Stop() => Unschedule(RefreshTimeText);

    public void SetColor(Color color) => Label.Color = color;
    public void SetText(string text) => Label.Value = string.IsNullOrEmpty(_textPrefix) ? text : $"{_textPrefix} {text}";

    /// <summary>Rounds the time down to what the text shows, so that the text is only created anew when it changes.</summary>
    static TimeSpan Seen(TimeSpan time)
    {
        long unit = time.Days > 0 ? TimeSpan.TicksPerHour : time.Hours > 0 ? TimeSpan.TicksPerMinute : TimeSpan.TicksPerSecond;
        return new(time.Ticks / unit * unit);
    }
}

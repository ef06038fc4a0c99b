namespace Hollowmere.Ui;

/// <summary>The colours of the days that are over. The tables have those of all other days.</summary>
[Wire]
public sealed class CalendarSettings : DataAsset
{
    public Color ClaimedColor { get; private set; }
    public Color MissedColor { get; private set; }

    /// <summary>The alpha of a day's shadow, which has the same colour as the day.</summary>
    public float ColoredShadowAlpha { get; private set; }
}

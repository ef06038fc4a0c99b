namespace Hollowmere.Minigames;

/// <summary>The pictures and the colours with which the remaining turns or seconds of a stage are shown.</summary>
public sealed class RailBuilderScreenSettings : DataAsset
{
    const float HighProgress = 0.66f, MediumProgress = 0.33f;

    [Wire] public Sprite TurnsSprite { get; private set; } = null!;
    [Wire] public Sprite TimeSprite { get; private set; } = null!;

    /// <summary>The colours of the bar while much, less or little is left.</summary>
    [Wire] public GradientData GradientHigh { get; private set; }
    [Wire] public GradientData GradientMedium { get; private set; }
    [Wire] public GradientData GradientLow { get; private set; }

    public GradientData GradientByProgress(float progress) =>
        progress > HighProgress ? GradientHigh : progress > MediumProgress ? GradientMedium : GradientLow;
}

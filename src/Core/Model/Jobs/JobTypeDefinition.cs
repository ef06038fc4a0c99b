namespace Hollowmere.Models.Jobs;

/// <summary>How a kind of job behaves and looks.</summary>
[Table("job_type")]
public sealed class JobTypeDefinition : DefinitionBase, ISingleKeyDefinition
{
    GradientData? _backgroundGradient;
    GradientData? _backgroundSliderGradient;
    GradientData? _foregroundSliderGradient;

    [PrimaryKey, Column("id")] public int Id { get; init; }
    [Column("background_color")] public string BackgroundColorString { get; init; } = "";
    [Column("card_background_color")] public string CardBackgroundColorString { get; init; } = "";
    [Column("background_gradient")] public string BackgroundGradientString { get; init; } = "";
    [Column("progress_slider_color")] public string ProgressSliderColorString { get; init; } = "";
    [Column("background_slider_gradient")] public string BackgroundSliderGradientString { get; init; } = "";
    [Column("foreground_slider_gradient")] public string ForegroundSliderGradientString { get; init; } = "";

    /// <summary>Whether the end of the line is celebrated when its next run begins.</summary>
    [Column("repeatable")] public bool Repeatable { get; init; }

    /// <summary>Whether the job can be replaced while nothing has been delivered.</summary>
    [Column("cancelable")] public bool Cancelable { get; init; }

    [Column("has_line")] public bool HasLine { get; init; }
    [Column("show_in_joblist")] public bool IsVisibleInJobList { get; init; }
    [Column("priority_in_joblist")] public int PriorityInJobList { get; init; }

    /// <summary>One of the names in <see cref="JobTypeExtensions"/>.</summary>
    [Column("popup_type")] public string PopupType { get; init; } = "";

    /// <summary>Whether a single delivery of any size finishes the job, which then pays by that size.</summary>
    [Column("is_single_expedition")] public bool IsSingleExpedition { get; init; }

    /// <summary>Whether trains fetch the article here instead of delivering it.</summary>
    [Column("is_depletable")] public bool IsDepletable { get; init; }

    [Column("wait_time")] public int WaitTimeInSeconds { get; init; }
    [Column("bonus_reward_duration")] public int BonusDurationInSeconds { get; init; }

    /// <summary>Added to the bonus duration for each completed run through the line.</summary>
    [Column("increasing_bonus_reward_duration")] public int BonusDurationIncrementInSeconds { get; init; }

    public int Key => Id;
    public Color BackgroundColor => ColorUtils.FromHexStringOrWhite(BackgroundColorString);
    public Color CardBackgroundColor => ColorUtils.FromHexStringOrWhite(CardBackgroundColorString);
    public Color ProgressSliderColor => ColorUtils.FromHexStringOrWhite(ProgressSliderColorString);
    public GradientData BackgroundGradient => _backgroundGradient ??= ParseGradient(BackgroundGradientString);
    public GradientData BackgroundSliderGradient => _backgroundSliderGradient ??= ParseGradient(BackgroundSliderGradientString);
    public GradientData ForegroundSliderGradient => _foregroundSliderGradient ??= ParseGradient(ForegroundSliderGradientString);
    public TimeSpan BonusRewardDuration => TimeSpan.FromSeconds(BonusDurationInSeconds);
    public TimeSpan BonusRewardDurationIncrement => TimeSpan.FromSeconds(BonusDurationIncrementInSeconds);
    public bool ShowCountdown => WaitTimeInSeconds > 0;
    public bool HasBonusReward => BonusDurationInSeconds > 0;
    public bool HasBonusRewardIncrement => BonusDurationIncrementInSeconds > 0;

    public override string ToString() => $"job_type id={Id} show_in_joblist={IsVisibleInJobList}";

    static GradientData ParseGradient(string json) =>
        json.Length == 0 ? GradientData.Default : Parser.DeserializeObject<GradientData>(json);
}

public static class JobTypeExtensions
{
    public const string FactoryPopup = "factory";

    /// <summary>Jobs of a journey have no marker on the world map.</summary>
    public const string JourneyPopup = "journey";
}

using SQLite;

namespace Definitions;

/// <summary>Why an advert was not shown.</summary>
public enum AdFailReason { None, Unknown, NoAdsToShow, NoInternetConnection, AdNotReady }

/// <summary>What an advert is asked for with.</summary>
public interface IAdData
{
    string Placement { get; }

    /// <summary>Whether the player gets the reward although nothing could be shown.</summary>
    bool RewardWhenFailed(AdFailReason failReason);
}

/// <summary>A reward for watching a video.</summary>
[Table("video_reward")]
public sealed class VideoRewardDefinition : DefinitionBase, ISingleKeyDefinition, IAdData
{
    int[]? _fakeRewardErrorCodes;

    [PrimaryKey, Column("id")] public int Id { get; init; }

    /// <summary>Seconds until the next one.</summary>
    [Column("cool_down_duration")] public int CooldownDuration { get; init; }

    [Column("placement")] public string Placement { get; init; } = "";
    [Column("fake_reward_error_codes")] public string? FakeRewardErrorCodesRaw { get; init; }

    public int Key => Id;
    public IReadOnlyList<int> FakeRewardErrorCodes => _fakeRewardErrorCodes ??= DefinitionUtils.ParseInts(FakeRewardErrorCodesRaw, ';');

    public bool RewardWhenFailed(AdFailReason failReason) =>
        failReason == AdFailReason.None || FakeRewardErrorCodes.Contains((int)failReason);
}

namespace Hollowmere.Models.Gifts;

public static class GiftMetadataCategory
{
    public const string Competition = "competition";
    public const string CommunityRounds = "community-rounds";
    public const string CommunityWinners = "community-winners";
    public const string CommunityContribution = "community-contribution";
    public const string ChallengeMilestone = "challenge-milestone";
    public const string Leftover = "leftover";
    public const string Subscription = "pack-subscription";
    public const string TrainTris = "traintris-wagon-reward";
    public const string GuildJob = "guild-job";
}

/// <summary>A member's share of the reward for a guild job.</summary>
[GiftMetadata(GiftMetadataCategory.GuildJob)]
public sealed class GuildJobGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.GuildJob;
    public int JobLocationId { get; set; }
}

[GiftMetadata(GiftMetadataCategory.Competition)]
public sealed class CompetitionGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.Competition;
    public string? LeaderboardId { get; set; }
    public string? Scope { get; set; }
    public int ContentCategory { get; set; }
    public int Position { get; set; }
}

[GiftMetadata(GiftMetadataCategory.CommunityRounds)]
public sealed class CommunityRoundsGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.CommunityRounds;
    public int CommunityId { get; set; }
    public int Position { get; set; }
    public int Round { get; set; }
}

[GiftMetadata(GiftMetadataCategory.CommunityWinners)]
public sealed class CommunityWinnersGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.CommunityWinners;
    public int CommunityId { get; set; }
    public int TeamId { get; set; }
    public int Position { get; set; }
}

[GiftMetadata(GiftMetadataCategory.CommunityContribution)]
public sealed class CommunityContributionGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.CommunityContribution;
    public int CommunityId { get; set; }
}

[GiftMetadata(GiftMetadataCategory.ChallengeMilestone)]
public sealed class ChallengeMilestoneGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.ChallengeMilestone;
    public string? LeaderboardId { get; set; }
}

/// <summary>A reward that the player had earned but not claimed when its event, offer or other source ended.</summary>
[GiftMetadata(GiftMetadataCategory.Leftover)]
public sealed class LeftoverGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.Leftover;

    /// <summary>The presentation of the event, season or contest; 0 for daily tasks and special offers.</summary>
    public int PresentationDataId { get; set; }

    /// <summary>The special offer in which the player had earned a free pack by a purchase; 0 for other sources.</summary>
    public int SpecialOfferId { get; set; }
}

[GiftMetadata(GiftMetadataCategory.Subscription)]
public sealed class SubscriptionGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.Subscription;
    public int Ordering { get; set; }

    /// <summary>The number of days that this gift covers. The last of them is <see cref="Ordering"/>.</summary>
    public int Days { get; set; } = 1;

    public int SpecialOfferPackDefinitionId { get; set; }
}

[GiftMetadata(GiftMetadataCategory.TrainTris)]
public sealed class TrainTrisGiftMetadata : GiftMetadata
{
    public override string Category => GiftMetadataCategory.TrainTris;
    public int Progress { get; set; }
    public int TraintrisWagonRewardDefinition { get; set; }
    public int Stage { get; set; }
}

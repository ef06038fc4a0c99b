namespace Hollowmere.Models.UnlockedContents;

public sealed class UnlockedContentData(UnlockedContentDefinition definition, DateTime unlockedAt)
{
    public UnlockedContentDefinition Definition { get; } = definition;
    public int DefinitionId => Definition.Id;
    public DateTime UnlockedAt { get; } = unlockedAt;

    /// <summary>Null while it is unclaimed.</summary>
    public DateTime? ClaimedAt { get; internal set; }

    internal bool IsClaimable(DateTime time) => !Definition.HasDelayedUnlock || UnlockedAt.AddSeconds(Definition.ClaimDelay) <= time;
}

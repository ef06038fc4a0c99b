namespace Hollowmere.Models.Player;

public enum CompanyRankClaimStatus { CanClaim, NotEnoughValue, MaxRank }

public interface IPlayerModel : IReadOnlyModel
{
    PlayerData GetPlayer();
    string? Id { get; }
    string? PlayerName { get; }

    /// <summary>The player's id in the cloud; null until they are signed in there.</summary>
    string? StorageId { get; }

    int Level { get; }
    bool IsPayer { get; }
    int Avatar { get; }

    /// <summary>The last region that the player has reached; null if there is none.</summary>
    RegionDefinition? Region { get; }

    int MaxLevel { get; }

    /// <summary>The most experience that a player can have at the highest level.</summary>
    int MaxXpInLastLevel { get; }

    /// <summary>
    /// Raises OnPlayerNeedsLevelUp if the player has enough experience for the next level. At the highest level, it removes the experience
    /// above the limit.
    /// </summary>
    void CheckAndTriggerPlayerLevelUp();

    CompanyRankClaimStatus GetCompanyRankStatus();
    int GetMaxCompanyRank();

    /// <summary>Whether the id is this player's own.</summary>
    bool IsLocal(string? storageId);

    bool IsGuest();
}

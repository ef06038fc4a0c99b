namespace Hollowmere.Models.Player;

public enum CompanyRankClaimStatus { CanClaim, NotEnoughValue, MaxRank }

public interface IPlayerModel : IReadOnlyModel
{
    PlayerData GetPlayer();
    string? Id { get; }
    string? PlayerName { get; }

    /// <summary>The player's name in the cloud; null until the player is signed in there.</summary>
    string? StorageId { get; }

    int Level { get; }
    bool IsPayer { get; }
    int Avatar { get; }

    /// <summary>The furthest region that is open; null when none is.</summary>
    RegionDefinition? Region { get; }

    int MaxLevel { get; }

    /// <summary>The experience kept at the highest level.</summary>
    int MaxXpInLastLevel { get; }

    /// <summary>Announces a level-up once the experience suffices; at the highest level it takes away what is above the limit.</summary>
    void CheckAndTriggerPlayerLevelUp();

    CompanyRankClaimStatus GetCompanyRankStatus();
    int GetMaxCompanyRank();

    /// <summary>Whether the id is this player's own.</summary>
    bool IsLocal(string? storageId);

    bool IsGuest();
}

namespace Hollowmere.Models.Player;

public static class PlayerEvents
{
    public interface IPlayerEvent : IEvent;

    public interface ICompanyEvent : IEvent;

    public readonly record struct OnPlayerNeedsLevelUp : IPlayerEvent;
    public readonly record struct OnPlayerLeveledUp(int Level) : IPlayerEvent;
    public readonly record struct OnPlayerNameChanged : IPlayerEvent;
    public readonly record struct OnPlayerAvatarChanged(int AvatarId) : IPlayerEvent;

    /// <summary>Another player's profile has arrived. It is temporary if it was only found by a search.</summary>
    public readonly record struct OnPlayerReceived(string StorageId, PlayerData Data, bool Temporary) : IPlayerEvent;

    public readonly record struct OnPlayerSearchReceived(List<PlayerData> Data) : IPlayerEvent;
    public readonly record struct OnPlayerSearchFailed : IPlayerEvent;
    public readonly record struct OnCompanyValueChanged(int Value) : ICompanyEvent;
    public readonly record struct OnCompanyStatsChanged : ICompanyEvent;

    /// <summary>Rank is the new rank; the reward is that of the previous one.</summary>
    public readonly record struct OnCompanyRankClaimed(int Rank, Reward Reward) : ICompanyEvent;
}

public static class PlayerFirebaseEvents
{
    /// <summary>The player is signed in to the cloud's documents.</summary>
    public readonly record struct OnStorageSignedIn(string StorageId) : IEvent;
}

public static class PlayerErrors
{
    public const int InsufficientLevel = 4000;
}

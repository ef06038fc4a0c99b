namespace Hollowmere.Presentation;

/// <summary>Shows profiles, also those that must be fetched first, and knows which avatars are new.</summary>
public sealed partial class PlayerPresenter : ManagerBase
{
    public interface IAvatarEvent : IEvent;
    public readonly record struct OnAvatarUnlocked : IAvatarEvent;
    public readonly record struct OnAvatarsCleared : IAvatarEvent;

    public const string PlayerLevel = "player_level";

    readonly HashSet<int> _recentlyUnlockedAvatars = [];

    IPlayerModel _playerModel = null!;

    /// <summary>The player whose profile opens when it arrives.</summary>
    string _lastRequestedStorageId = "";

    public bool AnyRecentlyUnlockedAvatars => _recentlyUnlockedAvatars.Count > 0;

    public override void Init()
    {
        _playerModel = Context.GetModel<IPlayerModel>();
        _recentlyUnlockedAvatars.UnionWith(Context.Storage.Load<List<int>>(StorageKeys.NewAvatars, []));
        StorePlayerLevel();
        ScheduleOnNextTick(UpdateAvatarBadge);
        ScheduleOnNextTick(UpdateRankBadge);
        UpdateOn<PlayerEvents.OnCompanyRankClaimed>(UpdateRankBadge);
        UpdateOn<PlayerEvents.OnCompanyValueChanged>(UpdateRankBadge);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>(StorePlayerLevel);
        RegisterEvent<UnlockedContentEvents.OnUnlockClaimed>(OnUnlockClaimed);
        RegisterEvent<PlayerEvents.OnPlayerReceived>(OnPlayerReceived);
        RegisterEvent<PlayerFirebaseEvents.OnStorageSignedIn>(
            e => _players[e.StorageId] = new(_playerModel.GetPlayer(), DateTime.MaxValue));
    }

    public override void Dispose()
    {
        base.Dispose();
        Clear();
    }

    /// <summary>Opens a profile: at once, or when it has been fetched.</summary>
    public void ShowProfile(string storageId)
    {
        var player = _players.GetValueOrDefault(storageId)?.Data ?? _playerModel.GetPlayer();
        // A known profile opens at once: if its id were stored here, it would open again when the player's data changes.
        _lastRequestedStorageId = player.StorageId == storageId ? "" : storageId;
        if (player.StorageId == storageId) Context.Popups.Open(new ProfileParameters(player));
        else Context.ProcessCommand(new RequestPlayerInput(storageId));
    }

    public bool IsRecentlyUnlocked(int avatarId) => _recentlyUnlockedAvatars.Contains(avatarId);

    public void ClearRecentUnlocks()
    {
        Clear();
        SaveRecentUnlocks();
        TriggerEventAsync(new OnAvatarsCleared());
    }

    public void Clear() => _recentlyUnlockedAvatars.Clear();

    /// <summary>Stores the level for the picture with which the next game starts, before the player's data is loaded.</summary>
    public void StorePlayerLevel() => Preferences.Set(PlayerLevel, _playerModel.Level);

    void SaveRecentUnlocks() => Context.Storage.Save(StorageKeys.NewAvatars, _recentlyUnlockedAvatars.ToList());
    void UpdateAvatarBadge() => Context.GameNotifications[Notification.NewAvatar] = _recentlyUnlockedAvatars.Count;

    void UpdateRankBadge() =>
        Context.GameNotifications[Notification.ClaimableRank] = _playerModel.GetCompanyRankStatus() == CompanyRankClaimStatus.CanClaim
            ? 1
            : 0;

    void OnUnlockClaimed(UnlockedContentEvents.OnUnlockClaimed e)
    {
        var unlock = Context.Definitions.Get<UnlockedContentDefinition>(e.UnlockId);
        if (unlock.ContentCategory != UnlockedContentCategory.Avatar) return;
        _recentlyUnlockedAvatars.Add(unlock.ContentId);
        SaveRecentUnlocks();
        TriggerEventAsync(new OnAvatarUnlocked());
        ScheduleOnNextTick(UpdateAvatarBadge);
    }

    void OnPlayerReceived(PlayerEvents.OnPlayerReceived e)
    {
        AddToCache(e.Data, e.StorageId, e.Temporary);
        if (e.StorageId != _lastRequestedStorageId) return;
        _lastRequestedStorageId = "";
        if (e.Data is { } player) Context.Popups.Open(new ProfileParameters(player));
        else Context.Notifications.ShowTranslated("-Player data not available-");
    }
}

public sealed partial class PresentationContext
{
    public PlayerPresenter Player => GetManager<PlayerPresenter>()!;
}

namespace Hollowmere.Models.Player;

/// <summary>The signed-in player. Experience is not kept here: it is an article in the warehouse.</summary>
[Model("player")]
public sealed partial class PlayerModel : ModelBase<PlayerSessionData>, IPlayerModel
{
    const string LogTag = "Player";

    /// <summary>How often the player's activity is recorded, in seconds.</summary>
    const double ActivityRecordInterval = 600;

    PlayerData _player = null!;
    int _maxCompanyRank;

    public string? Id => _player.Id;
    public string? PlayerName => _player.Name;
    public string? StorageId => _player.StorageId;
    public string? GuildId => _player.GuildId;
    public int Level => _player.Level;
    public bool IsPayer => _player.IsPayer;
    public int Avatar => _player.AvatarId;
    public RegionDefinition? Region { get; private set; }
    public int MaxLevel { get; private set; }
    public int MaxXpInLastLevel { get; private set; }

    protected override void Init(PlayerSessionData? initialData)
    {
        _player = new PlayerData(initialData ?? new PlayerSessionData { PlayerLevel = 1 });
        _player.CurrentLevelDefinition = Context.Definitions.Get<PlayerLevelDefinition>(_player.Level);
        _maxCompanyRank = Context.Definitions.Get<CompanyRankDefinition>()?.Select(rank => rank.Id).DefaultIfEmpty().Max() ?? 0;
        MaxLevel = Context.Definitions.GetSetting("player", GameSettingKey.MaxLevel).Get(int.MaxValue);
        MaxXpInLastLevel = Context.Definitions.GetSetting("player", GameSettingKey.MaxXpInLastLevel);
        UpdatePlayerRegionCached();
        RegisterEvent<PlayerFirebaseEvents.OnStorageSignedIn>(OnStorageSignedIn);
    }

    public override PlayerSessionData Export() => _player.Export();

    public override void Dispose()
    {
        base.Dispose();
        Context.Scheduler?.Unschedule(RecordPlayerActivity);
    }

    public PlayerData GetPlayer() => _player;
    public bool IsLocal(string? storageId) => storageId == StorageId;
    public bool IsGuest() => false;

    public void SetPlayerName(string newName)
    {
        _player.Name = newName;
        TriggerEventAsync(new PlayerEvents.OnPlayerNameChanged());
    }

    /// <summary>False when there is no such avatar or its unlock is not claimed.</summary>
    public bool TrySetPlayerAvatar(int avatarId)
    {
        if (Context.Definitions.Find<AvatarDefinition>(avatarId) is not { } avatar) return false;
        if (avatar.HasCustomUnlock && !Context.Get<UnlockedContentModel>().IsClaimed(avatar.UnlockedBy, out _)) return false;
        _player.AvatarId = avatarId;
        TriggerEventAsync(new PlayerEvents.OnPlayerAvatarChanged(avatarId));
        return true;
    }

    void UpdatePlayerRegionCached()
    {
        Region = Context.Definitions.RegionAt(Level);
        if (Region is null) Log.Debug("Player level is invalid.", LogTag);
    }

    /// <summary>Starts to record the player's activity in the cloud, so that others can see when they were last active.</summary>
    void OnStorageSignedIn(PlayerFirebaseEvents.OnStorageSignedIn evt)
    {
        _player.StorageId = evt.StorageId;
        Context.Scheduler?.Schedule(RecordPlayerActivity, 0, ActivityRecordInterval);
    }

    void RecordPlayerActivity() => Context.Environment.IssueCommand(new RecordActivityInput());
}

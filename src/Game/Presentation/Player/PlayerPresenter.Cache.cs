namespace Hollowmere.Presentation;

/// <summary>The cache of profiles. They are fetched again after <see cref="ValidityTime"/> seconds.</summary>
public sealed partial class PlayerPresenter
{
    const int TempCacheSize = 20;
    const double ValidityTime = 300;

    readonly Dictionary<string, PlayerEntry> _players = [];

    /// <summary>Profiles that were found by searches, the oldest first.</summary>
    readonly List<PlayerEntry> _tempPlayers = [];

    /// <summary>Returns a profile, or null if it has to be fetched first; an event announces its arrival.</summary>
    public PlayerData? Get(string? storageId, bool forceReload = false)
    {
        if (string.IsNullOrEmpty(storageId)) return null;
        if (forceReload) SetDirty(storageId);
        var entry = GetEntry(storageId);
        if ((Context.ServerTime - (entry?.ReadAt ?? DateTime.MinValue)).TotalSeconds <= ValidityTime) return entry?.Data;
        Context.ProcessCommand(new RequestPlayerInput(storageId));
        return null;
    }

    /// <summary>Marks a profile as outdated. The player's own never is.</summary>
    public void SetDirty(string storageId)
    {
        if (!_playerModel.IsLocal(storageId) && GetEntry(storageId) is { } entry) entry.ReadAt = DateTime.MinValue;
    }

    public void AddToCache(PlayerData? data, string storageId, bool temporary)
    {
        var entry = new PlayerEntry(data, Context.ServerTime);
        if (!temporary)
        {
            _players[storageId] = entry;
            return;
        }
        if (_tempPlayers.Count >= TempCacheSize) _tempPlayers.RemoveAt(0);
        _tempPlayers.Add(entry);
    }

    public PlayerEntry? GetEntry(string storageId) =>
        _players.GetValueOrDefault(storageId) ?? _tempPlayers.Find(entry => entry.Data?.StorageId == storageId);

    public List<PlayerData> GetByName(string playerName) =>
    [
        .. _players.Values.Concat(_tempPlayers).Distinct()
            .Select(static entry => entry.Data).OfType<PlayerData>().Where(player => player.Name == playerName),
    ];

    public void Remove(string storageId)
    {
        _players.Remove(storageId);
        _tempPlayers.RemoveAll(entry => entry.Data?.StorageId == storageId);
    }

    /// <summary>A profile, or the answer that there is none.</summary>
    public sealed class PlayerEntry(PlayerData? data, DateTime readAt)
    {
        public PlayerData? Data { get; } = data;
        public DateTime ReadAt { get; set; } = readAt;
    }
}

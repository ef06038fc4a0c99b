using System.Security.Cryptography;
using SQLite;

namespace Hollowmere.Server;

/// <summary>The players of the save. Whoever plays is kept in memory.</summary>
sealed class PlayerList(GameServer server) : IDisposable
{
    /// <summary>Below it are those that every new player owns.</summary>
    const int FirstInstanceId = 1000;

    readonly Dictionary<int, Player> _loaded = [];

    public Player this[int id]
    {
        get
        {
            if (!_loaded.TryGetValue(id, out var player))
                _loaded[id] = player = new(server, server.Save.First<PlayerRow>("SELECT * FROM player WHERE id = ?", id)!);
            return player;
        }
    }

    /// <summary>Founds a company. It gets its models when it is first loaded.</summary>
    public int Found()
    {
        string storageId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(10));
        long now = server.Clock.Now.ToUnix(), seed = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8));
        server.Save.Execute("INSERT INTO player VALUES (NULL, ?, ?, ?, ?, ?)", storageId, now, now, seed, FirstInstanceId);
        return (int)server.Save.LastId;
    }

    public int? TheOnlyOne() => server.Save.Query<PlayerRow>("SELECT * FROM player LIMIT 2") is [var player] ? player.Id : null;

    /// <summary>After a failure: the save is right, the memory may not be.</summary>
    public void Forget(int id)
    {
        if (_loaded.Remove(id, out var player)) player.Dispose();
    }

    public void Dispose()
    {
        foreach (var player in _loaded.Values) player.Dispose();
        _loaded.Clear();
    }
}

sealed class PlayerRow
{
    [Column("id")] public int Id { get; set; }
    [Column("storage_id")] public string StorageId { get; set; } = "";
    [Column("last_time")] public long LastTime { get; set; }
    [Column("seed")] public long Seed { get; set; }
    [Column("last_instance_id")] public int LastInstanceId { get; set; }
}

using System.Security.Cryptography;

namespace Hollowmere.Server;

/// <summary>The players of the save. Whoever plays is kept in memory.</summary>
sealed class PlayerList(GameServer server) : IDisposable
{
    /// <summary>Below it are those that every new player owns.</summary>
    const int FirstInstanceId = 1000;

    readonly Dictionary<int, Player> _loaded = [];

    /// <summary>Who has left a game that runs on. A game that ends takes its server with it, and this.</summary>
    public HashSet<int> Away { get; } = [];

    public Player this[int id] => _loaded.TryGetValue(id, out var player) ? player : Load(id, begins: false);

    /// <summary>The player as a run of the game begins.</summary>
    public Player Begin(int id)
    {
        Forget(id);
        return Load(id, begins: true);
    }

    /// <summary>Founds a company. It gets its models when it is first loaded.</summary>
    public int Found()
    {
        string storageId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(10));
        long now = server.Clock.Now.ToUnix(), seed = NewSeed();
        server.Save.Execute("INSERT INTO player (storage_id, created_at, last_time, seed, last_instance_id) VALUES (?, ?, ?, ?, ?)",
            storageId, now, now, seed, FirstInstanceId);
        return (int)server.Save.LastId;
    }

    /// <summary>A test has the same luck in every run, unless it is told to try others.</summary>
    long NewSeed() => server.Options.TestClock && Environment.GetEnvironmentVariable("HOLLOWMERE_SEED") != "random"
        ? 1
        : BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8));

    public bool Has(int id) => server.Save.First<PlayerRow>("SELECT id FROM player WHERE id = ?", id) is not null;

    public string StorageIdOf(int id) => server.Save.First<PlayerRow>("SELECT storage_id FROM player WHERE id = ?", id)!.StorageId;

    public int? TheOnlyOne() => server.Save.Query<PlayerRow>("SELECT * FROM player LIMIT 2") is [var player] ? player.Id : null;

    /// <summary>
    /// Builds and writes the models of a player, and keeps nothing of them: the first time costs most, and the game still opens its window.
    /// </summary>
    public void Rehearse()
    {
        var row = server.Save.First<PlayerRow>("SELECT * FROM player LIMIT 1") ?? new() { LastTime = server.Clock.Now.ToUnix() };
        try
        {
            server.Save.Try(() =>
            {
                using var player = new Player(server, row, begins: true);
                foreach (var model in player.Model.Models) WireJson.Write(model.Export());
            });
        }
        catch (Exception)
        {
            // It will fail again when it is asked for, and be told then.
        }
    }

    /// <summary>All or nothing, in the save and in memory.</summary>
    public T Change<T>(int id, Func<T> work)
    {
        try
        {
            return server.Save.InTransaction(work);
        }
        catch
        {
            Forget(id);
            throw;
        }
    }

    /// <summary>When the memory may no longer be as the save is.</summary>
    public void Forget(int id)
    {
        if (_loaded.Remove(id, out var player)) player.Dispose();
    }

    Player Load(int id, bool begins) =>
        _loaded[id] = new(server, server.Save.First<PlayerRow>("SELECT * FROM player WHERE id = ?", id)!, begins);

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
    [Column("created_at")] public long CreatedAt { get; set; }
    [Column("last_time")] public long LastTime { get; set; }
    [Column("seed")] public long Seed { get; set; }
    [Column("last_instance_id")] public int LastInstanceId { get; set; }
}

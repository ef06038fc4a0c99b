using System.Security.Cryptography;

namespace Hollowmere.Server;

/// <summary>The players of the save. Those who play are kept in memory.</summary>
sealed class PlayerList(GameServer server) : IDisposable
{
    /// <summary>Lower numbers belong to the trains and buildings that every new player owns.</summary>
    const int FirstInstanceId = 1000;

    readonly Dictionary<int, Player> _loaded = [];

    /// <summary>The players who have left a game that is still running. This is not stored: the server ends with the game.</summary>
    public HashSet<int> Away { get; } = [];

    public Player this[int id] => _loaded.TryGetValue(id, out var player) ? player : Load(id, begins: false);

    /// <summary>Loads the player anew, for a run of the game that begins.</summary>
    public Player Begin(int id)
    {
        Forget(id);
        return Load(id, begins: true);
    }

    /// <summary>Adds a player with a new company to the save. They get their models when they are first loaded.</summary>
    public int Found()
    {
        string storageId = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(10));
        long now = server.Clock.Now.ToUnix(), seed = NewSeed();
        server.Save.Execute("INSERT INTO player (storage_id, created_at, last_time, seed, last_instance_id) VALUES (?, ?, ?, ?, ?)",
            storageId, now, now, seed, FirstInstanceId);
        return (int)server.Save.LastId;
    }

    /// <summary>Returns a seed for a player's random numbers. In tests it is always the same, unless they ask for others.</summary>
    long NewSeed() => server.Options.TestClock && Environment.GetEnvironmentVariable("HOLLOWMERE_SEED") != "random"
        ? 1
        : BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8));

    public bool Has(int id) => server.Save.First<PlayerRow>("SELECT id FROM player WHERE id = ?", id) is not null;

    public string StorageIdOf(int id) => server.Save.First<PlayerRow>("SELECT storage_id FROM player WHERE id = ?", id)!.StorageId;

    public int? FindOnlyPlayer() => server.Save.Query<PlayerRow>("SELECT * FROM player LIMIT 2") is [var player] ? player.Id : null;

    /// <summary>
    /// Builds and writes the models of a player without keeping anything. The first time takes longest, and this happens while the game
    /// still opens its window.
    /// </summary>
    public void WarmUp()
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
            // The error comes again when the player is loaded, and is reported then.
        }
    }

    /// <summary>Changes a player. If the work fails, neither the save nor the memory keeps any of it.</summary>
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

    /// <summary>Must be called when the player in memory may differ from the one in the save.</summary>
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

using Hollowmere.Models;
using Hollowmere.Models.Trains;

namespace Hollowmere.Server;

/// <summary>A player's models, run as the game runs them, and what the server does with them besides.</summary>
sealed partial class Player : CommonApplication
{
    /// <summary>The game counts with its exact clock and sends whole seconds: what is over there may not be over here, and the other way round.</summary>
    static readonly TimeSpan Blur = TimeSpan.FromSeconds(1);

    readonly GameServer _server;
    readonly PlayerRow _row;
    readonly StoredModels _stored;
    readonly ServerEnvironment _environment;

    public Player(GameServer server, PlayerRow row)
    {
        (_server, _row) = (server, row);
        Chance = new(server.Save, row);
        _environment = new(server, Chance) { ServerTime = row.LastTime.FromUnix() };
        Schedule = new(server.Save, Id, () => Time);
        _stored = new(server, Id);
        Model = AddContext<GameModelContext>();
        Model.Environment = _environment;
        Model.ShareDefinitions(server.Definitions);
        if (!Model.LoadData(_stored.Read(), [typeof(GameModelContext).Assembly])) throw new InvalidDataException("The player has no models.");
        Model.CommandProcessor.InitializeCommands();
        Model.CommandProcessor.InjectNetworkProcessor(_sent);
        EventAggregator.DispatchAsyncEvents();
        foreach (var life in server.Life) life.Join(this);
    }

    public int Id => _row.Id;
    public GameModelContext Model { get; }
    public Chance Chance { get; }
    public Schedule Schedule { get; }
    public DateTime Time => _environment.ServerTime;

    /// <summary>Lets time pass. It never goes back.</summary>
    public void Advance(DateTime time)
    {
        if (time <= _environment.ServerTime) return;
        _environment.ServerTime = time;
        Model.ReleaseReturned(time - Blur);
        EventAggregator.DispatchAsyncEvents();
    }

    public void Owe(Reward reward) => _environment.Given.AddRange(reward);

    public List<Item> TakeOwed()
    {
        List<Item> owed = [.. _environment.Given];
        _environment.Given.Clear();
        return owed;
    }

    /// <summary>For trains and buildings: no number ever comes back.</summary>
    public int NextInstanceId() => ++_row.LastInstanceId;

    /// <summary>Writes what has changed. Belongs into the transaction of what changed it.</summary>
    public void Keep()
    {
        _stored.Write(Model.Models);
        Chance.Keep();
        Schedule.Keep();
        _server.Save.Execute("UPDATE player SET last_time = ?, last_instance_id = ? WHERE id = ?", Time.ToUnix(), _row.LastInstanceId, Id);
        _server.Clock.Keep();
    }

    /// <summary>All models as they were last written.</summary>
    public IReadOnlyDictionary<string, string> Records => _stored.Records;
}

using Hollowmere.Models;

namespace Hollowmere.Server;

/// <summary>A player's models, run as the game runs them, and what the server does with them besides.</summary>
sealed partial class Player : CommonApplication
{
    readonly GameServer _server;
    readonly StoredModels _stored;
    readonly ServerEnvironment _environment;

    public Player(GameServer server, PlayerRow row)
    {
        _server = server;
        Id = row.Id;
        _environment = new(server, new(server.Save, row)) { ServerTime = row.LastTime.FromUnix() };
        _stored = new(server, Id);
        Model = AddContext<GameModelContext>();
        Model.Environment = _environment;
        Model.ShareDefinitions(server.Definitions);
        if (!Model.LoadData(_stored.Read(), [typeof(GameModelContext).Assembly])) throw new InvalidDataException("The player has no models.");
        Model.CommandProcessor.InitializeCommands();
        Model.CommandProcessor.InjectNetworkProcessor(_sent);
        EventAggregator.DispatchAsyncEvents();
    }

    public int Id { get; }
    public GameModelContext Model { get; }
    public DateTime Time => _environment.ServerTime;

    /// <summary>Lets time pass. It never goes back.</summary>
    public void Advance(DateTime time)
    {
        if (time > _environment.ServerTime) _environment.ServerTime = time;
    }

    /// <summary>Writes what has changed. Belongs into the transaction of what changed it.</summary>
    public void Keep()
    {
        _stored.Write(Model.Models);
        _environment.Chance.Keep();
        _server.Save.Execute("UPDATE player SET last_time = ? WHERE id = ?", Time.ToUnix(), Id);
        _server.Clock.Keep();
    }

    /// <summary>All models as they were last written.</summary>
    public IReadOnlyDictionary<string, string> Records => _stored.Records;
}

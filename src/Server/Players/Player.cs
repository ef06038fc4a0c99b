namespace Hollowmere.Server;

/// <summary>A player's models, run as the game runs them, and what the server does with them besides.</summary>
sealed partial class Player : CommonApplication
{
    /// <summary>How far the times of the game and of its server may differ.</summary>
    public static readonly TimeSpan Blur = TimeSpan.FromSeconds(1);

    readonly PlayerRow _row;
    readonly StoredModels _stored;
    readonly List<(DateTime Time, Dictionary<string, int> Done)> _actions = [];
    readonly ServerEnvironment _environment;

    /// <param name="begins">Whether a run of the game begins now, with the same records on both sides.</param>
    public Player(GameServer server, PlayerRow row, bool begins)
    {
        (Server, _row) = (server, row);
        Chance = new(server.Save, row);
        _environment = new(server, Chance) { ServerTime = row.LastTime.FromUnix() };
        Notes = new(server.Save, Id, () => Time);
        _stored = new(server, Id);
        Model = AddContext<GameModelContext>();
        Model.Environment = _environment;
        Model.ShareDefinitions(server.Definitions);
        var records = _stored.Read();
        if (begins) Begin(records);
        if (!Model.LoadData(records, [typeof(GameModelContext).Assembly])) throw new InvalidDataException("The player has no models.");
        Model.CommandProcessor.InitializeCommands();
        Model.CommandProcessor.InjectNetworkProcessor(_sent);
        EventAggregator.DispatchAsyncEvents();
        foreach (var life in server.Life) life.Join(this);
    }

    public GameServer Server { get; }
    public int Id => _row.Id;
    public string StorageId => _row.StorageId;
    public GameModelContext Model { get; }
    public Chance Chance { get; }
    public Notes Notes { get; }
    public DateTime Time => _environment.ServerTime;
    public DateTime FoundedAt => _row.CreatedAt.FromUnix();

    void Begin(InitialData records)
    {
        var now = Server.Clock.Now;
        if (now > Time) _environment.ServerTime = now;
        foreach (var life in Server.Life) life.Begin(this, records);
    }

    /// <summary>Whether the player has left the game while it is still open. The game may even restart by itself meanwhile.</summary>
    public bool IsAway => Server.Players.Away.Contains(Id);

    /// <summary>Lets time pass. It never goes back.</summary>
    public void Advance(DateTime time)
    {
        if (time <= _environment.ServerTime) return;
        _environment.ServerTime = time;
        Model.Get<TrainModel>().SendArrivedToDepot(Blur);                // the game does this without a command
        // First adds the free tickets up to now: boosts that made them come faster are about to be removed.
        Model.Get<TicketModel>().CatchUp();
        Model.Get<BoostModel>().Refresh(time);
        Model.Get<SeasonModel>().CatchUp();
        foreach (var life in Server.Life) life.Expire(this);
        EventAggregator.DispatchAsyncEvents();
    }

    /// <summary>Notes that the player has done something that is counted.</summary>
    public void Count(string action, int times)
    {
        if (times <= 0) return;
        if (_actions.Count == 0 || _actions[^1].Time != Time) _actions.Add((Time, []));
        var done = _actions[^1].Done;
        done[action] = done.GetValueOrDefault(action) + times;
    }

    public void CountActions(Action<IReadOnlyDictionary<string, int>> count) => AtTheirTimes(_actions, count);

    /// <summary>Handles each thing at its own time: a batch can hold commands from before and after the end of an event.</summary>
    void AtTheirTimes<T>(List<(DateTime Time, T Done)> things, Action<T> act)
    {
        var (done, now) = (things.ToList(), Time);
        things.Clear();
        foreach (var (time, thing) in done)
        {
            _environment.ServerTime = time;
            act(thing);
        }
        _environment.ServerTime = now;
    }

    /// <summary>Items that neither a command nor the server can grant at once. They are wrapped as a gift.</summary>
    public List<Item> QueuedGifts { get; } = [];

    public void QueueReward(Reward reward) => _environment.Given.AddRange(reward);

    public List<Item> TakeQueuedRewards()
    {
        List<Item> owed = [.. _environment.Given];
        _environment.Given.Clear();
        return owed;
    }

    /// <summary>Returns a number for a new train or building. None is ever used twice.</summary>
    public int NextInstanceId() => ++_row.LastInstanceId;

    /// <summary>Saves what has changed. Must be called in the same transaction as the change.</summary>
    public void Keep()
    {
        _stored.Write(Model.Models);
        Chance.Keep();
        Notes.Keep();
        Server.Save.Execute("UPDATE player SET last_time = ?, last_instance_id = ? WHERE id = ?", Time.ToUnix(), _row.LastInstanceId, Id);
        Server.Clock.Keep();
    }

    /// <summary>All models as they were last written, as a JSON list.</summary>
    public string Records() => _stored.Envelopes();
}

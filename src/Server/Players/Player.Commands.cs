using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>Runs the player's commands and sends the server's own.</summary>
sealed partial class Player
{
    public const int UnknownCommand = -1;
    const int MostRounds = 20;
    const string Heartbeat = "Game:Heartbeat";

    /// <summary>Commands for developers, which would spoil the game for a player.</summary>
    static readonly string[] ForDevelopers = ["Warehouse:AddArticle", "PlayerFeature:Toggle"];

    readonly SentCommands _sent = new();
    readonly List<string> _answers = [];
    readonly List<(DateTime Time, ICommandInputData Command)> _done = [];

    /// <summary>Runs a command. Returns 0, or the code of the reason why it was refused.</summary>
    public int Run(CommandData command)
    {
        if (command.Command == Heartbeat) return 0;
        if (!CommandNames.Inputs.TryGetValue(command.Command ?? "", out var type)) return UnknownCommand;
        if (ForDevelopers.Contains(command.Command) && !Server.Options.IsDevelopment) return UnknownCommand;
        if (WireJson.Read(command.Parameters as JToken ?? new JObject(), type) is not ICommandInputData input) return UnknownCommand;
        if (Decide(input) is { } decision) return (int)decision;
        if (!Array.TrueForAll(Server.Life, life => life.Allows(this, input))) return (int)Refusal.Forbidden;
        string? doubt = CommandAudit.About(input, Model);
        // The game counts with its exact clock and sends whole seconds. A command that is refused changes nothing, so it can be tried
        // again: a second earlier for what was not over yet in the game, a second later for what was over already.
        if (!Execute(input) && !ExecuteAt(Time - Blur, input) && !ExecuteAt(Time + Blur, input))
            return Model.CommandProcessor.Validate(input) is { IsFail: true } result ? result.Code : UnknownCommand;
        if (doubt is not null) Log.Warning($"{WireJson.Write(input)} ran, though {doubt}.", command.Command);
        EventAggregator.DispatchAsyncEvents();
        _done.Add((Time, input));
        return 0;
    }

    public Refusal Ask(CommandData question)
    {
        if (WireJson.Read(question.Parameters as JToken ?? new JObject(), CommandNames.Questions[question.Command!])
            is not ICommandInputData input) return Refusal.NotHere;
        return Decide(input) ?? Refusal.NotHere;
    }

    Refusal? Decide(ICommandInputData input)
    {
        foreach (var life in Server.Life)
            if (life.Decide(this, input) is { } answer) return answer;
        return null;
    }

    /// <summary>
    /// Lets the world react to the player's commands. Must be called after all commands of a batch, not between them, since the game learns
    /// the effects only then, too.
    /// </summary>
    public void Replenish()
    {
        AtTheirTimes(_done, command =>
        {
            foreach (var life in Server.Life) life.Answer(this, command);
        });
        for (int rounds = 0, before = -1; before != _answers.Count && rounds < MostRounds; rounds++)
        {
            before = _answers.Count;
            foreach (var life in Server.Life) life.Replenish(this);
        }
        if (!Model.Get<GameModel>().IsOutdated && Array.Exists(Server.Life, life => life.AwaitsStart(this))) Send(new GameOutdatedData());
    }

    /// <summary>Runs one of the server's commands on the models here and, with the next answer, in the game.</summary>
    public void Send(ICommandData record)
    {
        string name = CommandNames.Names[record.GetType()];
        string json = $$"""{"Command":"{{name}}","Id":"{{Guid.NewGuid()}}","Data":{{WireJson.Write(record)}}}""";
        _answers.Add(json);
        // runs the command as the game will read it, which may differ from the record
        Model.CommandsExecutor.Process(WireJson.Read<CommandDataEnvelope>(json)!.CommandData!, null);
        EventAggregator.DispatchAsyncEvents();
    }

    /// <summary>Returns what was sent since the last answer, as a JSON list.</summary>
    public string TakeAnswers()
    {
        string json = $"[{string.Join(',', _answers)}]";
        _answers.Clear();
        return json;
    }

    bool Execute(ICommandInputData input)
    {
        _sent.Any = false;
        Model.CommandProcessor.Process(input);
        return _sent.Any;
    }

    bool ExecuteAt(DateTime time, ICommandInputData input)
    {
        var before = Time;
        _environment.ServerTime = time;
        Model.Get<TrainModel>().SendArrivedToDepot();
        bool ran = Execute(input);
        _environment.ServerTime = before;                                // otherwise each such command would shift the time further
        return ran;
    }

    /// <summary>Notes that a command has run. In the game, the class in its place sends the command to the server.</summary>
    sealed class SentCommands : INetworkCommandProcessor
    {
        public bool Any { get; set; }
        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute) => Any = true;
    }
}

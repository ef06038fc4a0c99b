using Hollowmere.Backend;
using Newtonsoft.Json.Linq;

namespace Hollowmere.Server;

/// <summary>Runs the player's commands and makes the server's own.</summary>
sealed partial class Player
{
    public const int UnknownCommand = -1;
    const string Heartbeat = "Game:Heartbeat";

    readonly SentCommands _sent = new();
    readonly List<string> _answers = [];

    /// <summary>0 when the command ran, else the reason why not.</summary>
    public int Run(CommandData command)
    {
        if (command.Command == Heartbeat) return 0;
        if (!CommandNames.Inputs.TryGetValue(command.Command ?? "", out var type)) return UnknownCommand;
        if (WireJson.Read(command.Parameters as JToken ?? new JObject(), type) is not ICommandInputData input) return UnknownCommand;
        if (!Execute(input))
        {
            // The game tests with its exact clock and sends whole seconds: a moment that has come there may still lack a fraction here.
            Advance(Time.AddSeconds(1));
            if (!Execute(input)) return Model.CommandProcessor.Validate(input) is { IsFail: true } result ? result.Code : UnknownCommand;
        }
        EventAggregator.DispatchAsyncEvents();
        return 0;
    }

    /// <summary>Changes the models here and, with the next answer, in the game.</summary>
    public void Send(ICommandData record)
    {
        string json = $$"""{"Command":"{{CommandNames.Names[record.GetType()]}}","Id":"{{Guid.NewGuid()}}","Data":{{WireJson.Write(record)}}}""";
        _answers.Add(json);
        Model.CommandsExecutor.Process(WireJson.Read<CommandDataEnvelope>(json)!.CommandData!, null);  // what the game will read, not what was meant
        EventAggregator.DispatchAsyncEvents();
    }

    /// <summary>What was sent since the last answer, as a JSON list.</summary>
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

    /// <summary>The game would send what has run; here it only tells that it has.</summary>
    sealed class SentCommands : INetworkCommandProcessor
    {
        public bool Any { get; set; }
        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute) => Any = true;
    }
}

namespace Hollowmere.Backend;

/// <summary>Sends the commands that the game has applied to its own model to the server.</summary>
public sealed class CommandsProcessor(IBackendFacade backend) : INetworkCommandProcessor
{
    public void Process(ICommandInputData? input, ICommandOutputData? output, CommandAttribute commandAttribute)
    {
        if (input is null) return;
        var command = new CommandData
        {
            Command = commandAttribute.CommandName,
            Parameters = input,
            Events = output?.Events,
            IncludeDebugData = input is IIncludeDebugData,
        };
        if (commandAttribute.IsAsync) backend.SendAsyncCommand(command);
        else backend.SendCommand(command, commandAttribute.SendImmediately || output is { IsUrgent: true });
    }
}

/// <summary>Marks the input of commands whose response is to contain how long the request took.</summary>
public interface IIncludeDebugData;

using Hollowmere.Backend;

namespace Hollowmere.Models.Prestige;

public readonly record struct ActivatePrestigeInput(string Category, int DefinitionId) : ICommandInputData;

[Command(CommandName)]
public sealed class ActivatePrestige : CommandBase<GameModelContext, ActivatePrestigeInput>
{
    const string CommandName = "Prestige:Activate";

    protected override ICommandOutputData? Execute(ActivatePrestigeInput input)
    {
        if (Context.Get<PrestigeModel>().Find(input.Category) is not { } prestige) return null;
        if (prestige.HasJoined) return Refuse("Trying to activate already activated prestige.");
        if (!prestige.Activity.IsPlayable(Context.ServerTime))
            return Refuse("Trying to activate prestige that hasn't started yet, or has already ended.");
        prestige.Join();
        return CommandOutput.Server;
    }

    static CommandOutput? Refuse(string reason)
    {
        Log.Error(reason, CommandName);
        return null;
    }
}

public sealed class PrestigeActivatedData : ICommandData
{
    public int DefinitionId { get; set; }
}

[BackendCommand("Prestige:Activate")]
public sealed class PrestigeActivated : BackendCommandBase<GameModelContext, PrestigeActivatedData>
{
    protected override void Execute(PrestigeActivatedData data)
    {
        string category = Context.Definitions.Get<PrestigeDefinition>(data.DefinitionId).PrestigeType;
        if (Context.Get<PrestigeModel>().Find(category) is { } prestige && prestige.Activity.IsPlayable(Context.ServerTime)) prestige.Join();
    }
}

namespace Hollowmere.Models.Prestige;

public readonly record struct ActivatePrestigeInput(string Category, int DefinitionId) : ICommandInputData;

[Command(CommandName)]
public sealed class ActivatePrestige : CommandBase<GameModelContext, ActivatePrestigeInput>
{
    const string CommandName = "Prestige:Activate";

    protected override ICommandOutputData? Execute(ActivatePrestigeInput input)
    {
        if (Context.Get<PrestigeModel>().Find(input.Category) is not { } prestige) return null;
        if (prestige.HasJoined) return CommandOutput.Refused("Trying to activate already activated prestige.", CommandName);
        if (!prestige.Activity.IsPlayable(Context.ServerTime))
            return CommandOutput.Refused("Trying to activate prestige that hasn't started yet, or has already ended.", CommandName);
        prestige.Join();
        return CommandOutput.Server;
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
        if (Context.Get<PrestigeModel>().Find(category) is { } prestige && prestige.Activity.IsPlayable(Context.ServerTime))
            prestige.Join();
    }
}

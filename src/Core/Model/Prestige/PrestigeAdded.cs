namespace Hollowmere.Models.Prestige;

public static class PrestigeEvents
{
    public readonly record struct OnPrestigeAdded(int DefinitionId) : IEvent;
}

public sealed class PrestigeAddedData : ICommandData
{
    public PrestigeSessionData Prestige { get; set; } = new();
}

/// <summary>Adds a contest while the game runs, so that players who have just reached its level can take part without a restart.</summary>
[BackendCommand("Prestige:Add")]
public sealed class PrestigeAdded : BackendCommandBase<GameModelContext, PrestigeAddedData>
{
    protected override void Execute(PrestigeAddedData data) => Context.Get<PrestigeModel>().Add(data.Prestige);
}

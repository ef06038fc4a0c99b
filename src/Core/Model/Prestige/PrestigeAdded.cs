namespace Hollowmere.Models.Prestige;

public static class PrestigeEvents
{
    public readonly record struct OnPrestigeAdded(int DefinitionId) : IEvent;
}

public sealed class PrestigeAddedData : ICommandData
{
    public PrestigeSessionData Prestige { get; set; } = new();
}

/// <summary>Whoever rises to its level need not start the game anew to take part.</summary>
[BackendCommand("Prestige:Add")]
public sealed class PrestigeAdded : BackendCommandBase<GameModelContext, PrestigeAddedData>
{
    protected override void Execute(PrestigeAddedData data) => Context.Get<PrestigeModel>().Add(data.Prestige);
}

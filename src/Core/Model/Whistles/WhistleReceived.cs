namespace Hollowmere.Models.Whistles;

public sealed class WhistleReceivedData : ICommandData
{
    public WhistleSessionData? Whistle { get; set; }
}

[BackendCommand("Whistle:Spawn")]
public sealed class WhistleReceived : BackendCommandBase<GameModelContext, WhistleReceivedData>
{
    protected override void Execute(WhistleReceivedData data)
    {
        if (data.Whistle is { } whistle) Context.Get<WhistleModel>().Add(whistle);
    }
}

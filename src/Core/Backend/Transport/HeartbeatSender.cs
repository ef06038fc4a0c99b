namespace Hollowmere.Backend;

/// <summary>
/// Sends a heartbeat regularly, so that the response brings the pending commands of the server even while the player does nothing.
/// </summary>
public sealed class HeartbeatSender
{
    public static readonly TimeSpan MaxAutoSendTime = TimeSpan.FromSeconds(60);

    readonly CommandsSender _commandsSender;
    double _lastHeartbeat;

    public HeartbeatSender(CommandsSender commandsSender)
    {
        _commandsSender = commandsSender;
        SendHeartbeat();
    }

    public void Update()
    {
        if (Clock.Now >= _lastHeartbeat + MaxAutoSendTime.TotalSeconds) SendHeartbeat();
    }

    public void SendHeartbeat()
    {
        if (_commandsSender.IsStopped) return;
        _lastHeartbeat = Clock.Now;
        _commandsSender.AddCommand(new() { Command = "Game:Heartbeat", Parameters = new HeartbeatInput() }, sendAsap: false);
    }

    sealed class HeartbeatInput : ICommandInputData;
}

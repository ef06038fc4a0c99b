namespace Hollowmere.Presentation;

/// <summary>
/// Connects the game to the server that comes with it. The program that opens the window starts the server, and sets <see cref="Find"/>.
/// </summary>
public sealed class ServerLink
{
    readonly Queue<Func<Task<bool>>> _rests = [];

    /// <summary>
    /// Returns the address under which the server lists its other addresses. Called at every start of the game, also after a restart.
    /// </summary>
    public Func<Task<Uri>>? Find { get; set; }

    /// <summary>Returns how often the server has crashed and was restarted.</summary>
    public Func<int> Restarts { get; set; } = static () => 0;

    /// <param name="deliver">
    /// Sends the commands that an ended run of the game could not send. Returns false if it has to be called again.
    /// </param>
    public void Keep(Func<Task<bool>> deliver) => _rests.Enqueue(deliver);

    /// <summary>
    /// Sends the remaining commands of ended runs, the oldest first. They are kept until that succeeds, so that a failed start does not
    /// lose them.
    /// </summary>
    public async Task DeliverRests()
    {
        while (_rests.TryPeek(out var deliver) && await deliver()) _rests.Dequeue();
    }
}

/// <summary>Tells the player that the server had crashed, as soon as it has answered all commands of the meantime.</summary>
public sealed class ServerRestartNotice : OrvelKestraBehavior<PresentationContext>
{
    const float Duration = 5;

    readonly ServerLink _server = Host.Current.Get<ServerLink>();
    int _seen;
    bool _isUntold;

    protected override void WhenCreated() => _seen = _server.Restarts();

    protected override void EveryFrame()
    {
        var backend = Context.CommonApplication!.Backend;
        if (_server.Restarts() is var restarts && restarts != _seen)
        {
            (_seen, _isUntold) = (restarts, true);
            backend.ForceHeartbeat();
        }
        if (!_isUntold || !backend.IsCommandSenderActive || backend.IsCommandSenderBusy) return;
        _isUntold = false;
        Context.Notifications.ShowTranslated("server.revived", Duration);
    }
}

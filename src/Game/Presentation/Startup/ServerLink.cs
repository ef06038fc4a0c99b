namespace Hollowmere.Presentation;

/// <summary>The server that comes with the game. The program that opens the window starts it and says here where it is.</summary>
public sealed class ServerLink
{
    readonly Queue<Func<Task<bool>>> _rests = [];

    /// <summary>
    /// Gives the address under which the server lists all others. Asked at every start of the game, also after a restart.
    /// </summary>
    public Func<Task<Uri>>? Find { get; set; }

    /// <summary>How often it has ended by itself and was put back in its place.</summary>
    public Func<int> Revivals { get; set; } = static () => 0;

    /// <param name="deliver">Sends what a run of the game that has ended could not. False when it has to be asked again.</param>
    public void Keep(Func<Task<bool>> deliver) => _rests.Enqueue(deliver);

    /// <summary>The oldest first: a start that fails, too, must not cost the player what he did before.</summary>
    public async Task DeliverRests()
    {
        while (_rests.TryPeek(out var deliver) && await deliver()) _rests.Dequeue();
    }
}

/// <summary>Tells the player that the server was gone, once it has answered all that he did meanwhile.</summary>
public sealed class ServerRevivalNotice : OrvelKestraBehavior<PresentationContext>
{
    const float Duration = 5;

    readonly ServerLink _server = Host.Current.Get<ServerLink>();
    int _seen;
    bool _isUntold;

    protected override void WhenCreated() => _seen = _server.Revivals();

    protected override void EveryFrame()
    {
        var backend = Context.CommonApplication!.Backend;
        if (_server.Revivals() is var revivals && revivals != _seen)
        {
            (_seen, _isUntold) = (revivals, true);
            backend.ForceHeartbeat();
        }
        if (!_isUntold || !backend.IsCommandSenderActive || backend.IsCommandSenderBusy) return;
        _isUntold = false;
        Context.Notifications.ShowTranslated("server.revived", Duration);
    }
}

namespace Hollowmere.Presentation;

/// <summary>The server that comes with the game. The program that opens the window starts it and says here where it is.</summary>
public sealed class ServerLink
{
    /// <summary>
    /// Gives the address under which the server lists all others. Asked at every start of the game, also after a restart.
    /// </summary>
    public Func<Task<Uri>>? Find { get; set; }

    /// <summary>How often it has ended by itself and was put back in its place.</summary>
    public Func<int> Revivals { get; set; } = static () => 0;

    /// <summary>Sends what the run of the game that has ended could not.</summary>
    public Func<Task>? Rest { private get; set; }

    /// <summary>Once, and then forgets that run.</summary>
    public Task DeliverRest()
    {
        var rest = Rest;
        Rest = null;
        return rest?.Invoke() ?? Task.CompletedTask;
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

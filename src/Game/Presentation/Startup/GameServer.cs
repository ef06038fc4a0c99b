namespace Hollowmere.Presentation;

/// <summary>The server that comes with the game. The program that opens the window starts it and says here where it is.</summary>
public sealed class GameServer
{
    /// <summary>
    /// Gives the address under which the server lists all others. Asked at every start of the game, also after a restart.
    /// </summary>
    public Func<Task<Uri>>? Find { get; set; }

    /// <summary>How often it has ended by itself and was put back in its place.</summary>
    public Func<int> Revivals { get; set; } = static () => 0;
}

/// <summary>Tells the player that the server was gone. What he did meanwhile reaches it with the next try.</summary>
public sealed class ServerRevivalNotice : OrvelKestraBehavior<PresentationContext>
{
    const float Duration = 5;

    readonly GameServer _server = Host.Current.Get<GameServer>();
    int _told;

    protected override void WhenCreated() => _told = _server.Revivals();

    protected override void EveryFrame()
    {
        int revivals = _server.Revivals();
        if (revivals == _told) return;
        _told = revivals;
        Context.Notifications.ShowTranslated("server.revived", Duration);
    }
}

namespace Hollowmere.Presentation;

/// <summary>The server that comes with the game. The program that opens the window starts it and says here where it is.</summary>
public sealed class GameServer
{
    /// <summary>Gives the address under which the server lists all others. Asked at every start of the game, also after a restart.</summary>
    public Func<Task<Uri>>? Find { get; set; }
}

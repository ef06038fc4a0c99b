namespace Hollowmere.Server;

/// <summary>Tells the game when the player was here last.</summary>
sealed class Visits : Life
{
    const string Last = "last visit";

    public override void Begin(Player player, InitialData records)
    {
        if (records.Of<GameSessionData>() is { } game)
            game.LastLoginAt = (player.Notes[Last] is 0 ? player.Time.ToUnix() : player.Notes[Last]).FromUnix();
        player.Notes.PutOff(Last, player.Server.Clock.Now);
    }
}

namespace Hollowmere.Server;

/// <summary>
/// Tells the game when the player was last here. If the game starts while the player is away, that only counts as a visit when they come
/// back to it.
/// </summary>
sealed class Visits : Life
{
    const string Last = "last visit";

    public Visits()
    {
        After<GameSleepInputData>(static (player, _) => player.Server.Players.Away.Add(player.Id));
        After<GameWakeUpInputData>(static (player, _) =>
        {
            player.Server.Players.Away.Remove(player.Id);
            if (player.Notes[Last] == player.Model.Get<GameModel>().LastLoginAt.ToUnix()) player.Notes.Postpone(Last, player.Time);
        });
    }

    public override void Begin(Player player, InitialData records)
    {
        if (player.Notes[Last] == 0) player.Notes.Postpone(Last, player.Time);
        if (records.Of<GameSessionData>() is { } game) game.LastLoginAt = player.Notes[Last].FromUnix();
        if (!player.IsAway) player.Notes.Postpone(Last, player.Server.Clock.Now);
    }
}

namespace Hollowmere.Server;

/// <summary>
/// Deletes a company at its player's wish. For two weeks the player can change their mind. The first start after that asks once more, since
/// the machine's clock may be wrong. Then the company is deleted.
/// </summary>
sealed class Deletions : Life
{
    const string Due = "deletion", LastOffer = "deletion, last offer";

    static readonly TimeSpan Grace = TimeSpan.FromDays(14);

    public Deletions(GameServer server)
    {
        Handle<DeleteAccountInput>((player, _) =>
        {
            if (player.Notes[Due] == 0) player.Notes.Postpone(Due, server.Clock.Now + Grace);
            return Refusal.None;
        });
        Handle<KeepAccountInput>((player, _) =>
        {
            player.Notes[Due] = player.Notes[LastOffer] = 0;
            return Refusal.None;
        });
    }

    /// <summary>
    /// Returns when the company will be deleted, so that the game can tell its player; null if it won't be. If the time is up, the next
    /// login deletes the company, unless the player now keeps it. Does not load the player, since every start calls this.
    /// </summary>
    public static DateTime? Announce(GameServer server, int player)
    {
        if (server.Save.First<Row>("SELECT value FROM note WHERE player = ? AND name = ? AND value > 0", player, Due)?.Value
            is not { } time)
            return null;
        if (time <= server.Clock.Now.ToUnix())
        {
            server.Players.Forget(player);                               // a player in memory would not know the note written below
            server.Save.Execute("INSERT OR REPLACE INTO note (player, name, value) VALUES (?, ?, 1)", player, LastOffer);
        }
        return time.FromUnix();
    }

    /// <summary>
    /// Must be called when an older save replaces a damaged one. Players may have decided meanwhile to keep their company, so they are
    /// asked once more before it is deleted.
    /// </summary>
    public static void OfferAgain(Save save) => save.Execute("DELETE FROM note WHERE name = ?", LastOffer);

    /// <summary>
    /// Deletes the companies whose time is up. Their devices get a new company with a new number, since the game stores things under that
    /// number.
    /// </summary>
    public static void CarryOut(GameServer server)
    {
        var save = server.Save;
        foreach (var gone in save.Query<Row>("SELECT player FROM note WHERE name = ? AND value > 0", LastOffer))
        {
            string storageId = server.Players.StorageIdOf(gone.Player);
            server.Guilds.Forget(storageId);
            server.Profiles.Erase(storageId);
            server.Players.Forget(gone.Player);
            server.Accounts.TransferDevices(gone.Player, server.Players.Found());
            save.Execute("DELETE FROM answer WHERE session IN (SELECT hash FROM session WHERE player = ?)", gone.Player);
            foreach (var table in save.Query<Row>(
                "SELECT t.name FROM sqlite_schema t, pragma_table_info(t.name) c WHERE t.type = 'table' AND c.name = 'player'"))
                save.Execute($"DELETE FROM \"{table.Name}\" WHERE player = ?", gone.Player);
            save.Execute("DELETE FROM player WHERE id = ?", gone.Player);
        }
    }

    sealed class Row
    {
        [Column("player")] public int Player { get; set; }
        [Column("name")] public string Name { get; set; } = "";
        [Column("value")] public long Value { get; set; }
    }
}

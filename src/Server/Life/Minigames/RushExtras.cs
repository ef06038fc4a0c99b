namespace Hollowmere.Server;

/// <summary>
/// Enforces the pause between two runs of the rail rush, and draws the extra reward that a video adds to a run. A new extra is only drawn
/// when the last one has been paid, since the game may be paying that at this moment.
/// </summary>
sealed class RushExtras : Life
{
    readonly IReadOnlyList<ExtraRow> _rows;

    public RushExtras(GameServer server)
    {
        _rows = server.Content.Get<ExtraRow>();
        // the developers' popup starts runs without a pause
        Before<StartRailRushInput>((player, _) =>
            server.Options.IsDevelopment || !player.Model.Get<RailRushModel>().IsOnCooldown(player.Time + Player.Blur));
        After<StartRailRushInput>((player, _) =>
        {
            if (player.Model.Get<RailRushModel>().VideoReward.IsEmpty()) Renew(player);
        });
    }

    void Renew(Player player)
    {
        if (Draw.One(player.Chance["rail rush"], _rows, row => row.Weight) is { } extra)
            player.Send(new RailRushUpdateData { VideoReward = extra.Reward });
    }

    [Table("server_railrush_extra")]
    sealed class ExtraRow : DefinitionBase
    {
        [Column("weight")] public int Weight { get; set; }
        [Column("reward")] public string RewardRaw { get; set; } = "";

        public Reward Reward => Parser.DeserializeObject<Reward>(RewardRaw);
    }
}

namespace Hollowmere.Server;

/// <summary>
/// A gift waits in the station every day until midnight. After some days away, the player continues with the gift that follows their last
/// one.
/// </summary>
sealed class DailyGift(GameServer server) : Life
{
    const string Claimed = "daily gifts claimed", Day = "day of the daily gift";

    /// <summary>How long a new player waits for the first gift: they have enough to look at.</summary>
    static readonly TimeSpan FirstDelay = TimeSpan.FromMinutes(15);

    readonly List<GiftRow> _rows = [.. server.Content.Get<GiftRow>().OrderBy(row => row.Day)];

    public override void Begin(Player player, InitialData records)
    {
        var today = server.Clock.DayOf(player.Time);
        // Today's gift is there already. After a journey to the west, the player's calendar can even show an earlier day.
        if (player.Notes[Day] >= today.Number) return;
        bool isNew = player.Notes[Day] == 0;
        player.Notes[Day] = today.Number;
        records["daily_reward"] = new DailyRewardSessionData
        {
            AvailableFrom = isNew ? player.Time + FirstDelay : player.Time.AddSeconds(-1),
            ExpireAt = today.End,
            Rewards = _rows.ConvertAll(row => row.Reward),
            PoolId = _rows[0].PoolId,
            Day = (int)(player.Notes[Claimed] % _rows.Count),
        };
    }

    public override bool AwaitsStart(Player player) => player.Notes[Day] < server.Clock.DayOf(player.Time).Number;

    public override void Join(Player player) =>
        player.EventAggregator.Register<DailyRewardEvents.OnDailyRewardClaimed>(_ => player.Notes[Claimed]++);

    [Table("server_daily_reward")]
    sealed class GiftRow : DefinitionBase
    {
        [Column("pool_id")] public int PoolId { get; set; }
        [Column("day")] public int Day { get; set; }
        [Column("reward")] public string RewardRaw { get; set; } = "";

        public Reward Reward => Parser.DeserializeObject<Reward>(RewardRaw);
    }
}

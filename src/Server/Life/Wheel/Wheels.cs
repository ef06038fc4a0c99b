namespace Hollowmere.Server;

/// <summary>Decides where a wheel stops, and gives it new spins with each new market. Half of the time there is a bonus spin.</summary>
sealed class Wheels : Life
{
    readonly IReadOnlyList<LuckyWheelDefinition> _wheels;
    readonly ILookup<string, MarketOfferRow> _segments;

    public Wheels(GameServer server)
    {
        _wheels = [.. server.Definitions.Get<LuckyWheelDefinition>() ?? []];
        _segments = server.Content.Get<MarketOfferRow>().ToLookup(row => row.Market);
    }

    public override void Replenish(Player player)
    {
        foreach (var row in _wheels)
        {
            if (player.Model.Get<LuckyWheelModel>().Get(row.Id) is not { } wheel
                || player.Model.Get<MarketModel>().GetById(wheel.MarketId) is not { } market) continue;
            if (wheel.IsSpinning) Stop(player, wheel, market);
            if (BeginsPeriod(player, wheel, market)) Renew(player, wheel);
        }
    }

    void Stop(Player player, LuckyWheelData wheel, MarketData market)
    {
        int WeightOf(MarketOfferData offer) => _segments[market.Id].FirstOrDefault(row => row.Slot == offer.Slot)?.Weight ?? 0;

        if (Draw.One(player.Chance["wheel"], market.Offers, WeightOf) is not { } prize) return;
        player.Send(new LuckyWheelSpinRewardSlotData
        {
            MarketId = market.Id, Slot = prize.Slot, NextSpinAvailableAt = player.Time + wheel.SetupDefinition.CooldownDuration,
        });
    }

    /// <summary>
    /// Whether the wheel's market has changed, which begins a new period. A wheel's first period is that of the market that the player has
    /// when they first see it.
    /// </summary>
    static bool BeginsPeriod(Player player, LuckyWheelData wheel, MarketData market)
    {
        string note = $"period of wheel {wheel.Id}";
        long before = player.Notes[note], now = market.ExpiresAt.ToUnix();
        if (before != now) player.Notes[note] = now;
        return before != now && (before != 0 || wheel.IsWaitingForRefresh);
    }

    static void Renew(Player player, LuckyWheelData wheel) => player.Send(new LuckyWheelUpdateData
    {
        LuckyWheel = wheel.Export() with
        {
            SpinCount = 0, BonusSpin = player.Chance["wheel"].Next(2) == 0,
            NextSpinAvailableAt = wheel.IsNextSpinInvalid(player.Time) ? player.Time : wheel.NextSpinAvailableAt,
        },
    });
}

namespace Hollowmere.Server;

/// <summary>Gives the player bonus coins for the gems that they spend. What is left over counts towards the next coin.</summary>
sealed class BonusCoins(GameServer server) : Life
{
    const string SpentGems = "spent_gems";

    readonly int _gemsForOne = server.Definitions.GetSetting("shop", "gems_for_bonus_coin").Get(10);

    public override void Join(Player player) => player.EventAggregator.Register<WarehouseEvents.OnArticleChanged>(evt =>
    {
        if (evt is { ArticleId: Articles.Gems, Amount: < 0 }) player.Count(SpentGems, -evt.Amount);
    });

    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        if (!done.TryGetValue(SpentGems, out int spent)) return;
        long gems = spent + player.Notes[SpentGems];
        player.Notes[SpentGems] = gems % _gemsForOne;
        if (gems >= _gemsForOne)
            player.Send(new BalanceUpdatedData
            {
                BalanceAmount = player.Model.Get<BonusCoinsModel>().BalanceAmount + (int)(gems / _gemsForOne),
            });
    }
}

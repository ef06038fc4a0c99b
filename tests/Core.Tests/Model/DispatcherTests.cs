/*
 * Checks how permanent and temporary dispatchers raise the number of slots. Slots asks the model
 * for the regular category at the current server time, so a hire that has run out shows as soon as
 * the clock has moved. Regular and guild slots are counted apart.
 */
using Hollowmere.Models.Dispatchers;

namespace Hollowmere.CoreTests.Model;

public sealed class DispatcherTests
{
    const int VideoHour = 1;
    const int GemDay = 2;

    readonly TestGame _game = new(
        ("player", new PlayerSessionData { PlayerLevel = 2 }),
        ("warehouse", new WarehouseSessionData
        {
            Level = 1,
            Articles = [new(Articles.Gold, 600), new(Articles.Gems, 45), new(Articles.GuildCoin, 1000)],
        }));

    int Slots => _game.Model.Get<DispatcherModel>().GetSlots(ContentCategory.Regular, _game.Environment.ServerTime);

    /// <summary>
    /// Gold is refused and gems are taken, going from 3 slots to 4. A second upgrade straight after
    /// is refused.
    /// </summary>
    [Fact]
    public void The_next_permanent_dispatcher_has_a_price_for_each_level_of_the_player()
    {
        Assert.Equal(3, Slots);
        _game.Refuse(new PermanentDispatcherUpgradeInput(ContentCategory.Regular, Articles.Gold));
        _game.Do(new PermanentDispatcherUpgradeInput(ContentCategory.Regular, Articles.Gems));
        Assert.Equal(4, Slots);
        _game.Refuse(new PermanentDispatcherUpgradeInput(ContentCategory.Regular, Articles.Gems));
    }

    /// <summary>
    /// A regular upgrade leaves the guild's slots alone, and the guild's upgrade leaves the regular
    /// count at 4.
    /// </summary>
    [Fact]
    public void A_guild_has_dispatchers_of_its_own_whom_only_guild_money_hires()
    {
        int OfGuild() => _game.Model.Get<DispatcherModel>().GetSlots(ContentCategory.Guild, _game.Environment.ServerTime);
        int before = OfGuild();
        _game.Do(new PermanentDispatcherUpgradeInput(ContentCategory.Regular, Articles.Gems));
        _game.Refuse(new PermanentDispatcherUpgradeInput(ContentCategory.Guild, Articles.Gems));
        Assert.Equal(before, OfGuild());

        _game.Do(new PermanentDispatcherUpgradeInput(ContentCategory.Guild, Articles.GuildCoin));
        Assert.Equal((before + 1, 4), (OfGuild(), Slots));
    }

    /// <summary>
    /// Hiring again after 23 hours adds a day to the end instead of starting a new one: 24 + 24 =
    /// 48 hours. The slot is still there at exactly 48 hours and gone a second later.
    /// </summary>
    [Fact]
    public void A_hired_dispatcher_works_for_his_time_and_can_be_hired_for_longer()
    {
        _game.Do(new TemporaryDispatcherHireInput(GemDay));
        _game.Pass(TimeSpan.FromHours(23));
        _game.Do(new TemporaryDispatcherHireImmediateInput(GemDay));

        _game.Pass(TimeSpan.FromHours(25));
        Assert.Equal(4, Slots);
        _game.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(3, Slots);
        _game.Refuse(new TemporaryDispatcherHireInput(99), DispatcherErrors.DispatcherNotFound);
    }

    /// <summary>
    /// The video offer is closed right after use and open again four hours later.
    /// </summary>
    [Fact]
    public void A_video_hires_once_in_a_while()
    {
        _game.Do(new TemporaryDispatcherHireInput(VideoHour));
        _game.Refuse(new TemporaryDispatcherHireInput(VideoHour), DispatcherErrors.VideoNotAvailable);
        _game.Pass(TimeSpan.FromHours(4));
        _game.Do(new TemporaryDispatcherHireInput(VideoHour));
    }
}

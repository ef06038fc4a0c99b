using System.Globalization;

namespace Hollowmere.ServerTests;

/// <summary>Tests the server's time while the machine's clock is set back and forth, and its time zone changes.</summary>
public sealed class ClockTests : IDisposable
{
    static readonly TimeSpan[] Leaps =
    [
        TimeSpan.FromMinutes(1), TimeSpan.FromHours(1), TimeSpan.FromHours(2), TimeSpan.FromHours(9),
        TimeSpan.FromDays(1), TimeSpan.FromDays(400),
    ];

    readonly string _folder = Directory.CreateTempSubdirectory("hollowmere-clock-").FullName;
    readonly OddClock _machine = new();

    public void Dispose() => Leftovers.Sweep(_folder);

    [Theory]
    [InlineData(12, 0)]
    [InlineData(12, 400)]
    [LongData(500, 0)]
    [LongData(500, 400)]
    public void Two_systems_with_two_clocks_share_one_time(int leaps, int daysOnceAhead)
    {
        int seed = Random.Shared.Next(), gifts = 0;
        var chance = new Random(seed);
        var (last, furthest, gift) = (DateTime.MinValue, DateTime.MinValue, DateTime.MinValue);
        HashSet<DateOnly> days = [];
        var other = Leaps[chance.Next(Leaps.Length)];
        for (int i = 0; i <= leaps; i++)
        {
            _machine.Ahead = i == 0 ? TimeSpan.FromDays(daysOnceAhead) : chance.Next(2) == 0 ? TimeSpan.Zero : other;
            _machine.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.FromHours(chance.Next(-11, 14)), null, null);
            if (_machine.GetUtcNow().UtcDateTime is var shown && shown > furthest) furthest = shown;

            using var server = new InnerServer(_folder, _machine, "--dev");
            var client = new WireClient(server);
            var now = (DateTime)client.PostBatch(1)["Time"]!;
            Assert.True(now >= last, $"seed {seed}, {i}: {now} after {last}");
            Assert.True(now < furthest.Add(other).AddMinutes(leaps), $"seed {seed}, {i}: {now}, but no clock was ever beyond {furthest}");
            last = now;
            days.Add(DateOnly.FromDateTime(now));
            if ((DateTime)client.Record("daily_reward")["AvailableFrom"]! is var from && from != gift) (gift, gifts) = (from, gifts + 1);
        }
        // During one day in UTC, the time zones see three dates.
        Assert.True(gifts <= days.Count + 2, $"seed {seed}: {gifts} gifts in {days.Count} days");
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{leaps} starts with two clocks, {other} apart, once {daysOnceAhead} days ahead, in all time zones, seed {seed}: time never went back, {gifts} daily gifts in {days.Count} days");
    }

    /// <summary>
    /// A clock can be wrong because of an empty battery, or a date set by hand. The player must not lose a
    /// running event when the clock is corrected later.
    /// </summary>
    [Theory]
    [InlineData(8)]
    [LongData(500)]
    public void A_clock_that_was_wrong_once_is_corrected_by_seconds(int wrongs)
    {
        int seed = Random.Shared.Next();
        var chance = new Random(seed);
        var last = DateTime.UnixEpoch;
        InnerServer? server = null;
        for (int i = 0; i < wrongs; i++)
        {
            Set(Leaps[chance.Next(Leaps.Length)] * chance.Next(-15, 2), TimeSpan.FromDays(1.01));
            Set(TimeSpan.Zero, TimeSpan.FromDays(1.01));
            for (int corrections = chance.Next(1, 4); corrections > 0; corrections--)
                Set(TimeSpan.FromSeconds(chance.Next(-20, 20)), TimeSpan.FromMinutes(1));
        }
        server?.Dispose();
        TestContext.Current.TestOutputHelper!.WriteLine(
            $"{wrongs} times a wrong clock, seed {seed}: no correction by seconds took more than a minute");

        void Set(TimeSpan ahead, TimeSpan mostBeyond)
        {
            _machine.Ahead = ahead;
            if (server is null || chance.Next(2) == 0)
            {
                server?.Dispose();
                server = new(_folder, _machine, "--dev");
            }
            var now = (DateTime)new WireClient(server).PostBatch(1)["Time"]!;
            var shown = _machine.GetUtcNow().UtcDateTime;
            // The last second before a server ended may come twice.
            Assert.True(
                now >= last.AddSeconds(-1) && now <= (shown > last ? shown : last) + mostBeyond,
                $"seed {seed}: {now} after {last}, the clock shows {shown}");
            last = now;
        }
    }

    [Theory]
    [InlineData("2027-03-28T00:30+01:00", "2027-03-29T00:00+02:00")]
    [InlineData("2027-10-31T00:30+02:00", "2027-11-01T00:00+01:00")]
    public void A_day_on_which_the_clocks_change_ends_at_midnight_too(string now, string end)
    {
        _machine.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        _machine.Ahead = DateTimeOffset.Parse(now, CultureInfo.InvariantCulture) - DateTimeOffset.UtcNow;
        using var server = new InnerServer(_folder, _machine, "--dev");
        Assert.Equal(
            DateTimeOffset.Parse(end, CultureInfo.InvariantCulture).UtcDateTime,
            (DateTime)new WireClient(server).Record("daily_reward")["ExpireAt"]!);
    }

    [Fact]
    public void While_the_machine_lives_in_the_past_absence_counts_all_the_same()
    {
        _machine.Ahead = TimeSpan.FromDays(365);
        DateTime Start()
        {
            using var server = new InnerServer(_folder, _machine, "--dev");
            return (DateTime)new WireClient(server).PostBatch(1)["Time"]!;
        }
        Start();
        _machine.Ahead = TimeSpan.Zero;
        var first = Start();
        _machine.Ahead += TimeSpan.FromHours(8);
        Assert.InRange(Start() - first, TimeSpan.FromHours(8), TimeSpan.FromHours(8.1));
    }
}

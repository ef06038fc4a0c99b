/*
 * Checks the account that Supply gives of 20 needed articles when 6 are in stock and loads are
 * under way. Each case spells its loads as place, amount and time, which Parse turns into Load
 * values.
 */
namespace Hollowmere.GameTests;

public sealed class SupplyTests
{
    static readonly DateTime Now = new(2027, 1, 1), Soon = Now.AddMinutes(5), Later = Now.AddHours(1);

    /// <summary>20 are needed, and 6 are in the warehouse.</summary>
    [Theory]
    [InlineData("", 14, null, 0)]
    [InlineData("Train 10 back", 4, null, 0)]
    [InlineData("Train 14 back", 0, 0, 0)]
    [InlineData("Train 10 back, Track 10 soon", 0, 5, 10)]
    [InlineData("Track 10 later, Train 10 soon", 0, 60, 20)]
    [InlineData("Factory 14 soon, Factory 14 later", 0, 5, 14)]          // nobody waits for the second
    [InlineData("Factory 10 soon, Factory 10 blocked", 0, null, 10)]
    public void An_account_says_what_is_missing_and_when_there_is_enough(string loads, int missing, int? enoughAfter, int coming)
    {
        var supply = new Supply(new(Articles.Gold, 20), 6, Now, loads.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(Parse));
        // A blocked load still lowers what is missing, but has no arrival time: 6 + 10 soon + 10
        // blocked covers 20, yet EnoughAt stays at MaxValue and Coming counts 10.
        Assert.Equal(missing, supply.Missing);
        Assert.Equal(enoughAfter is { } minutes ? Now.AddMinutes(minutes) : DateTime.MaxValue, supply.EnoughAt);
        Assert.Equal(coming, supply.Coming?.Amount ?? 0);
    }

    /// <summary>
    /// A load that is back arrives at Now, so it counts as stock and not as coming.
    /// </summary>
    static Load Parse(string load) => load.Split(' ') is [var place, var amount, var when]
        ? new(Enum.Parse<LoadPlace>(place), int.Parse(amount), when switch
        {
            "back" => Now,
            "soon" => Soon,
            "later" => Later,
            _ => DateTime.MaxValue,
        })
        : throw new ArgumentException(load);
}

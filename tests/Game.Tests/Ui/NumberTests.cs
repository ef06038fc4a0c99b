namespace Hollowmere.GameTests;

public sealed class NumberTests
{
    public NumberTests() => CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

    [Theory]
    [InlineData(999, "0.00", 0, false, "999.00")]
    [InlineData(1000, "0.00", 0, false, "1.00K")]
    [InlineData(999999, "0.00", 0, false, "1000.00K")]
    [InlineData(1000000, "0.00", 0, false, "1.00M")]
    [InlineData(15999, "F0", 0, true, "15K")]
    [InlineData(int.MaxValue, "F0", 0, true, "2G")]
    [InlineData(5000, "F0", 4, false, "5K")]
    [InlineData(1234567, "F0", 3, true, "1234K")]
    [InlineData(-5000, "F0", 3, true, "-5000")]
    [InlineData(1e27, "0.00", 0, false, "1.00a")]
    public void Large_numbers_are_written_in_few_letters(double number, string format, int exponent, bool floor, string expected) =>
        Assert.Equal(expected, ((float)number).Humanize(new HumanizeParameters(format, exponent, floor)));

    [Fact]
    public void Exact_thousands_begin_their_group()
    {
        Assert.Equal(["999.00", "1.00K", "1.00M", "1.00G"], new[] { 999d, 1e3, 1e6, 1e9 }.Select(static number => number.Humanize()));
        Assert.Equal([1, 10, 10, 1000], new[] { 0, 1, -2, 3 }.Select(static exponent => 10.Pow(exponent)));
    }
}

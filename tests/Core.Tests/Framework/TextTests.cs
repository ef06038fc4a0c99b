using System.Globalization;
using Corvane.Qorin.Utils;
using Utils.Extensions;

namespace Hollowmere.CoreTests;

public sealed class TextTests
{
    [Theory]
    [InlineData("1.02:03:04", "1d 2h", "1d 2h", "1d", "1d 02h 03m 04s")]
    [InlineData("02:00:30", "2h 0m", "2h", "2h", "2h 00m 30s")]
    [InlineData("1.00:05:00", "1d 0h", "1d", "1d", "1d 00h 05m 00s")]
    [InlineData("00:05:00", "5m 0s", "5m", "5m", "5m 00s")]
    [InlineData("00:00:59.999", "59s", "59s", "59s", "59s")]
    [InlineData("00:00:00", "0s", "0s", "0s", "0s")]
    [InlineData("-00:01:30", "-1m -30s", "-1m -30s", "-1m", "1m 30s")]
    public void Countdowns(string time, string two, string nonZero, string only, string full)
    {
        var span = TimeSpan.Parse(time);
        var texts = new[] { 0, 1, 2, 3, 7 }.Select(format => span.Format((TimeSpanFormat)format));
        Assert.Equal([two, nonZero, only, full, two], texts.Select(text => text.Replace(NumberFormatInfo.CurrentInfo.NegativeSign, "-")));
    }

    [Theory]
    [InlineData("SDKVersion2", "sdk_version_2")]
    [InlineData("maxSpeed", "max_speed")]
    [InlineData("Level10Reward", "level_10_reward")]
    [InlineData("x1Y", "x_1y")]
    [InlineData("Some text-here", "some_text_here")]
    public void Underscore_case(string text, string expected) => Assert.Equal(expected, text.ToUnderscoreCase());

    [Theory]
    [InlineData("Level -12b7", -12)]
    [InlineData("none", 5)]
    [InlineData("99999999999", 5)]
    [InlineData("", 5)]
    public void Integers_in_texts(string text, int number) => Assert.Equal(number, text.ValueOrDefault(5));

    [Fact]
    public void Names_are_hashed_the_same_everywhere()
    {
        Assert.Equal(-320589142, "abc".GetDeterministicHashCode());
        var dns = Guid.Parse("6ba7b810-9dad-11d1-80b4-00c04fd430c8");
        Assert.Equal(Guid.Parse("2ed6657d-e927-568b-95e1-2665a8aea6a2"), dns.NewVersion5Guid("www.example.com"));
        Assert.Equal(Guid.Parse("5df41881-3aed-3515-88a7-2f4a814cf09e"), dns.NewVersion3Guid("www.example.com"));
    }

    [Fact]
    public void Queries_are_read_and_extended()
    {
        var query = new Uri("http://host/page?a=1&b=&c.d=x").ParseQueryString();
        Assert.Equal([("a", "1"), ("c.d", "x")], query.Select(pair => (pair.Key, pair.Value)));
        Assert.Equal(
            "http://host?a=1&b=2", UriExtensions.AppendQueryParam(UriExtensions.AppendQueryParam("http://host", "a", "1"), "b", "2"));
    }

    [Fact]
    public void White_space_is_cleaned_and_tags_written()
    {
        Assert.Equal("The Iron Road", "  The   Iron\tRoad ".RemoveExtraWhitespace());
        Assert.Equal("<color=#FFA500><b>x</b></color>", "x".Bold().Colorize(Colors.Orange));
    }

    [Fact]
    public void Named_colours_are_those_of_the_web() => Assert.All(typeof(Colors32).GetFields(), field =>
    {
        var web = System.Drawing.Color.FromName(field.Name);
        Assert.Equal(new Color32(web.R, web.G, web.B, web.A), field.GetValue(null));
    });

    [Fact]
    public void Text_on_a_colour_can_be_read()
    {
        Assert.Equal(Colors32.White, Colors32.Gray.VisibleTextColor());
        Assert.Equal(Colors32.Black, Colors32.Silver.VisibleTextColor());
        Assert.Equal((86, 240), (Colors32.Blue.PerceivedBrightness(), Colors32.Yellow.PerceivedBrightness()));
        Assert.Equal(Colors32.Orange, (Color32)Utils.Extensions.ColorExtensions.LerpHSV(Colors.Orange, Colors.Red, 0));
    }
}

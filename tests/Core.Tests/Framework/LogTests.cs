namespace Hollowmere.CoreTests;

public sealed class LogTests
{
    sealed class Listener(LogLevel level) : Writer(level)
    {
        public readonly List<(string Tag, string Text, string Trace, LogType Type)> Heard = [];

        protected override void WriteLogMessage(string tag, string description, string stackTrace, LogType type)
        {
            lock (Heard) Heard.Add((tag, description, stackTrace, type));
        }
    }

    [Fact]
    public void A_writer_hears_tag_text_and_the_place_that_logged()
    {
        using var listener = new Listener(LogLevel.Error);
        string text = $"broken signal {Guid.NewGuid()}";                 // unique, since other tests write to the same log
        Log.Error(text, "Rails");
        Log.Error($"nolog {text}");
        Log.Warning(text, "Rails");
        var heard = listener.Heard.Single(entry => entry.Text.Contains(text));
        Assert.Equal(("Rails", text, LogType.Error), (heard.Tag, heard.Text, heard.Type));
        Assert.StartsWith($"   at {typeof(LogTests).FullName}.{nameof(A_writer_hears_tag_text_and_the_place_that_logged)}", heard.Trace);
    }

    [Theory]
    [InlineData("[Net] lost", "Net", "lost")]
    [InlineData("[Net]", "Net", "")]
    [InlineData("[]x", "", "")]
    [InlineData("plain [x]", "", "plain [x]")]
    [InlineData("[open", "", "[open")]
    public void Tag_and_description_are_split(string condition, string tag, string description)
    {
        Writer.SplitCondition(condition, out var foundTag, out var foundDescription);
        Assert.Equal((tag, description), (foundTag.ToString(), foundDescription.ToString()));
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(3, -1)]
    [InlineData(0, -1)]
    public void The_nth_line_break_is_found(int n, int index) => Assert.Equal(index, Writer.IndexOfNth("a\nb\nc", '\n', n));
}

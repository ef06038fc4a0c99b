namespace Hollowmere.GameTests;

public sealed class ContentTests
{
    [Fact]
    public void Every_content_file_holds_what_it_says() => Assert.Empty(Checks.Run(RunningGame.Setting("Content")));
}

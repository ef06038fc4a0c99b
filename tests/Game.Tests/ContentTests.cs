/*
 * Runs the content checks and fails with the problems listed, one a line.
 */
namespace Hollowmere.GameTests;

public sealed class ContentTests
{
    [Fact]
    public void Every_content_file_holds_what_it_says()
    {
        var problems = Checks.Run(RunningGame.Setting("Content"));
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }
}

using static Hollowmere.ServerTests.WireClient;

namespace Hollowmere.ServerTests;

/// <summary>Tests the scores that a game reports for runs that the server has not seen.</summary>
public sealed class ScoreTests : IDisposable
{
    const int Parted = 40001;

    static readonly string Start = Command("Railrush:Stage:Start", """{"StageId":3}""");

    readonly InnerServer _server = new();
    readonly WireClient _game;

    public ScoreTests() => _game = new(_server);

    public void Dispose() => _server.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3295, 0)]
    [InlineData(3296, Parted)]
    [InlineData(-1, Parted)]
    public void The_best_run_is_paid_and_a_better_one_is_none(int score, int answer) =>
        Assert.Equal(answer, CodeOf(_game.PostBatch(1, Start, Finish(score))));

    [Fact]
    public void A_run_has_to_begin_is_paid_once_and_lets_the_next_one_wait()
    {
        Assert.Equal(Parted, CodeOf(_game.PostBatch(1, Finish(100))));
        Assert.Equal(Parted, CodeOf(_game.PostBatch(2, Start, Finish(100), Finish(100))));
        Assert.Equal(Parted, CodeOf(_game.PostBatch(3, Start)));
    }

    static string Finish(int score) => Command("Railrush:Stage:Finish", $$"""{"StageId":3,"Score":{{score}}}""");
}

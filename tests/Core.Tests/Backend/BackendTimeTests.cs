namespace Hollowmere.CoreTests.Backend;

/// <summary>The server's clock may jump; the game's never runs back.</summary>
public sealed class BackendTimeTests : IDisposable
{
    static readonly DateTime Noon = TestServer.Start;
    static readonly TimeSpan Moment = TimeSpan.FromSeconds(5);

    readonly HeadlessGame _game = Headless.Start(AppContext.BaseDirectory);
    readonly BackendTime _time = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(3600, 3600)]
    [InlineData(-3600, 0)]
    public void A_jump_of_the_server_moves_the_game_only_forward(int jump, int expected)
    {
        double leapt = 0;
        _time.Leapt += seconds => leapt += seconds;
        _time.SyncTime(Noon);
        Assert.Equal(0, _time.CorrectionDelta);
        var before = Next();
        _time.SyncTime(Noon.AddSeconds(jump));
        Assert.Equal(-jump, _time.CorrectionDelta, 5f);
        Assert.Equal(expected, leapt, 5.0);
        var after = Next();
        Assert.True(after >= before);
        Assert.Equal(Noon.AddSeconds(expected), after, Moment);

        // The next answer does not undo the correction.
        _time.SyncTime(Noon.AddSeconds(jump + 1));
        Assert.True(Next() >= after);
    }

    [Fact]
    public void A_frame_has_one_time()
    {
        Host.Time = TimeProvider.System;                                 // moves within a frame, too
        _time.SyncTime(Noon);
        var now = Next();
        Thread.Sleep(5);
        Assert.Equal(now, _time.GetTime());
        Assert.True(Next() > now);
    }

    DateTime Next()
    {
        _game.Run(1 / 60f);
        return _time.GetTime();
    }
}

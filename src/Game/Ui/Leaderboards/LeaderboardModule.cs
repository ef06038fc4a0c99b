namespace Hollowmere.Ui;

/// <summary>Whether a board can be shown. Its modules may only take that back, not grant it again.</summary>
public record struct LeaderboardState
{
    public static readonly LeaderboardState Ready = new() { IsReady = true };

    public bool IsReady { get; set; }

    /// <summary>Whether the board is still being made. The tab then shows that it loads.</summary>
    public bool IsPending { get; set; }

    /// <summary>The key of the text that stands in place of the rows.</summary>
    public string? Notice { get; private set; }

    /// <summary>Shows a text in place of the rows; the first reason wins.</summary>
    public void Refuse(string? locaKey) => (IsReady, Notice) = (false, Notice ?? locaKey);
}

/// <summary>A feature that only some boards have. The tab finds its modules anywhere in its template.</summary>
public abstract class LeaderboardModule : OrvelKestraBehavior<PresentationContext>
{
    protected const int Step = LeaderboardElementData.PositionMultiplier;

    protected LeaderboardTab Leaderboard { get; private set; } = null!;
    protected BoardId BoardId => Leaderboard.BoardId;

    public void Init(LeaderboardTab leaderboard) => Leaderboard = leaderboard;

    public virtual void Show() { }

    /// <summary>Also called if the module was not shown.</summary>
    public virtual void Hide() { }

    /// <summary>Whether there is something to show. The tab has content only if all its modules have.</summary>
    public virtual bool HasContent() => true;

    /// <summary>Called before the rows are made, each time.</summary>
    public virtual void Evaluate(ref LeaderboardState state) { }

    /// <summary>May add and change rows; later modules see what earlier ones did.</summary>
    public virtual void Refresh(List<LeaderboardElementData> boardData) { }
}

/// <summary>Shows the time that is left for a board, in popups whose head does not.</summary>
public sealed class LeaderboardCountdownModule : LeaderboardModule
{
    [Wire] CountdownBehaviour _countdown = null!;

    public override void Show()
    {
        this.SetActive(Leaderboard.TimedActivity != null);
        if (Leaderboard.TimedActivity is { } timed) _countdown.Init(timed.Activity.EndsAt, "GUI022".Translate());
    }
}

/// <summary>
/// For boards of all players, which show only the top and the player's neighbours: marks the gaps between them, and invites players who are
/// not on the board to take part.
/// </summary>
public sealed class GlobalLeaderboardModule : LeaderboardModule
{
    const string Gap = "...";

    public override bool HasContent() => Leaderboard.TimedActivity!.Activity.HasStarted(Context.ServerTime);

    public override void Show() => Context.Competitions.MarkRead(BoardId.LeaderboardId);

    public override void Refresh(List<LeaderboardElementData> boardData)
    {
        var ranks = boardData.FindAll(static row => row.Progress != null);
        foreach (var (above, below) in ranks.Zip(ranks.Skip(1)))
            if (below.Position - above.Position > Step)
                boardData.Add(Leaderboard.Row(above.Position + 1, new SeparatorElementContent(Gap)));
        var content = Leaderboard.Board?.Content;
        if (content is GlobalCompetitionContent { HasStartedPlaying: false })
            boardData.Add(Leaderboard.Row(0, new SeparatorElementContent("GUI1494".Translate())));
        if (content is GlobalCompetitionContent or GlobalGuildLeaderboardContent { HasLowerRankedGuilds: true })
            boardData.Add(Leaderboard.Row(int.MaxValue, new SeparatorElementContent(Gap)));
    }
}

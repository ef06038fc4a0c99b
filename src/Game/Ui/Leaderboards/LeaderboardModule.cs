namespace Hollowmere.Ui;

/// <param name="TimedActivity">The competition or other activity that gives the board its time, if any.</param>
/// <param name="Leaderboard">The tab that shows the board.</param>
public readonly record struct LeaderboardModuleParameters(BoardId BoardId, ITimedActivity? TimedActivity, LeaderboardTab Leaderboard);

/// <summary>Whether a board can be shown. Each of its modules can prevent that, and none can allow it again.</summary>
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
    protected const int Step = LeaderboardConstants.PositionMultiplier;

    protected LeaderboardModuleParameters Parameters { get; private set; }
    protected LeaderboardTab Leaderboard => Parameters.Leaderboard;
    protected BoardId BoardId => Parameters.BoardId;

    public void Init(LeaderboardModuleParameters parameters)
    {
        Parameters = parameters;
        OnInit();
    }

    /// <summary>Called each time before the rows are made. The module can prevent that by changing the state.</summary>
    public void Show(ref LeaderboardState state) => OnShow(ref state);

    /// <summary>Also called if the module was not shown.</summary>
    public void Hide() => OnHide();

    /// <summary>Whether there is something to show. The tab has content only if all its modules have.</summary>
    public virtual bool HasContent() => true;

    /// <summary>May add and change rows; later modules see what earlier ones did.</summary>
    public virtual void Refresh(List<LeaderboardElementData> boardData) { }

    protected virtual void OnInit() { }
    protected virtual void OnShow(ref LeaderboardState state) { }
    protected virtual void OnHide() { }
}

/// <summary>Shows the time that is left for a board, in popups whose head does not.</summary>
public sealed class LeaderboardCountdownModule : LeaderboardModule
{
    [Wire] CountdownBehaviour _countdown = null!;

    protected override void OnShow(ref LeaderboardState state)
    {
        this.SetActive(Parameters.TimedActivity != null);
        if (Parameters.TimedActivity is { } timed) _countdown.Init(timed.Activity.EndsAt, "GUI022".Translate());
    }

    protected override void OnHide() => _countdown.Stop();
}

/// <summary>
/// For boards of all players, which show only the top and the player's neighbours: marks the gaps between them, and invites players who are
/// not on the board to take part.
/// </summary>
public sealed class GlobalLeaderboardModule : LeaderboardModule
{
    const string Gap = "...";

    public override bool HasContent() => Parameters.TimedActivity!.Activity.HasStarted(Context.ServerTime);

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

    protected override void OnShow(ref LeaderboardState state) => Context.Competitions.MarkRead(BoardId.LeaderboardId);
}

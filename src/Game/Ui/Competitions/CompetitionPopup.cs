namespace Hollowmere.Ui;

[PopupData(PopupIds.Competition)]
public sealed record CompetitionParameters(CompetitionData Data);

[PopupData(PopupIds.TycoonCompetition)]
public sealed record TycoonCompetitionParameters(CompetitionData Data);

/// <summary>The popup of a competition between players. Those who open it while it runs take part.</summary>
public abstract class CompetitionPopupBase<TData> : ActivityPopup<TData>
{
    protected const string Info = "competition_info", Rankings = "competition_rankings", Tasks = "competition_tasks";

    protected abstract CompetitionData Competition { get; }
    protected override ITimedActivity Subject => Competition;

    protected override void Init()
    {
        Join(Competition);
        Build(Competition.Activity.HasEnded(Context.ServerTime) ? Rankings : CurrentTab);
        RegisterEvent<CompetitionEvents.OnPlayerJoinedCompetition>(OnPlayerJoined);
        RegisterEvent<CompetitionEvents.OnJoinCompetitionFailed>(OnJoinFailed);
    }

    protected override void InitTab(PopupTab tab)
    {
        (tab as LeaderboardTab)?.Init(Competition);
        (tab as CompetitionTab)?.Init(Competition);
    }

    protected override void InitHeader(PopupTab tab)
    {
        base.InitHeader(tab);
        Standing.ShowDescription(tab is not CompetitionInfoTab);
    }

    /// <summary>Rebuilds the popup on the same page, since the player may still be reading that.</summary>
    void OnPlayerJoined(CompetitionEvents.OnPlayerJoinedCompetition e)
    {
        if (e.CompetitionId == Competition.Id) Build(CurrentTab);
    }

    void OnJoinFailed(CompetitionEvents.OnJoinCompetitionFailed e)
    {
        if (e.CompetitionId != Competition.Id) return;
        Log.Error($"SendJoinRequest failed. status={e.StatusCode}", "Competition");
        Context.Notifications.ShowTranslated("competition.cannot_join");
        CloseSelf();
    }
}

public sealed class CompetitionPopup : CompetitionPopupBase<CompetitionParameters>
{
    protected override CompetitionData Competition => Parameters.Data;

    protected override string GetDefaultTab() =>
        Context.GetModel<ICompetitionModel>().HasPlayerJoinedCompetition(Competition.Id) ? Rankings : Info;
}

/// <summary>A competition whose points are the rewards of tasks. They fly to the player's score.</summary>
public sealed class TycoonCompetitionPopup : CompetitionPopupBase<TycoonCompetitionParameters>
{
    [Wire] ItemAnimationTarget _itemTarget = null!;
    [Wire] BasicIconTextComponent _score = null!;

    protected override CompetitionData Competition => Parameters.Data;

    protected override string GetDefaultTab() => HasContent(Tasks) ? Tasks : Info;

    protected override void Init()
    {
        base.Init();
        int article = Competition.ArticleIdToCollect();
        _itemTarget.SetHandledId(ItemCategory.Article, article);
        Context.Assets.LoadArticleSprite(_score.Icon, article);
        ShowScore();
        RegisterEvent<LeaderboardEvents.OnLeaderboardUpdated>(OnLeaderboardUpdated);
        RegisterEvent<TaskListEvents.OnTaskCollected>(_ => ScheduleOnNextTick(AskForBoard));
    }

    void ShowScore() => _score.Amount = (int)(Context.Leaderboards.GetLocalRank(Competition.Ranking)?.Progress ?? 0);

    void AskForBoard() => Context.ProcessCommand(new RequestLeaderboardUpdateInput(Competition.Ranking, Force: true));

    void OnLeaderboardUpdated(LeaderboardEvents.OnLeaderboardUpdated e)
    {
        if (e.Id == Competition.Ranking) ScheduleOnNextTick(ShowScore);
    }
}

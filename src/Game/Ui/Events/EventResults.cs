namespace Hollowmere.Ui;

/// <summary>
/// Shows what remains of an event besides its prizes: the player's place or the team that has won, and what they can still spend.
/// </summary>
public sealed class EventResults : RefreshingView
{
    [Wire] IconTextButtonComponent _place = null!, _market = null!;
    [Wire] WinnerButton _winner = null!;

    EventData? _event;
    BoardId? _board;
    Action<string> _open = static _ => { };

    /// <param name="open">Opens a page of the event's popup, given its id.</param>
    public void Init(EventData data, Action<string> open)
    {
        (_event, _open) = (data, open);
        _board = data.FindRanking(Context)?.Ranking;
        if (_board is { } id) Context.GetModel<ILeaderboardModel>().Get(id);
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e =>
        _board != null || e.Id.Category == LeaderboardCategory.ContestWinner);

    protected override void Refresh()
    {
        if (_event == null) return;
        var own = _board is { } id ? Context.Leaderboards.GetLocalRank(id) : null;
        _place.SetActive(own != null);
        if (own != null)
            _place.Initialize(_ => _open(LeaderboardTab.GlobalCompetition), "board.place_of".Translate(own.Position));
        _winner.Init(_event.Definition.CommunityId, () => _open(EventTabs.CommunityRounds));
        ShowMarket(_event);
    }

    /// <summary>Shows the way to the market, and how much is left to spend there, if anything is.</summary>
    void ShowMarket(EventData data)
    {
        int money = data.FindMoneyToSpend(Context);
        _market.SetActive(money != 0);
        if (money == 0) return;
        var currency = Context.Definitions.Get<ArticleDefinition>(money);
        _market.Initialize(
            _ => _open(EventTabs.Market), Context.Assets.GetSprite(currency.SpriteId),
            $"{Context.GetModel<IWarehouseModel>().GetAmount(money):N0}");
    }
}

/// <summary>Shows the team that has won a contest, and leads to its rounds. It is hidden until the server has ranked the teams.</summary>
public sealed class WinnerButton : OrvelKestraBehavior<PresentationContext>
{
    IconTextButtonComponent MainButton => field ??= Get<IconTextButtonComponent>()!;

    public void Init(int communityId, Action onClicked)
    {
        var communities = Context.GetModel<ICommunityModel>();
        var definition = communities.FindCommunity(communityId)?.Definition;
        var winner = definition is { Rounds.Count: > 1 }
            ? definition.FindTeam(communities.GetWinner(LeaderboardCategory.ContestWinner, communityId, 1))
            : null;
        this.SetActive(winner != null);
        if (winner != null)
            MainButton.Initialize(_ => onClicked(), Context.Assets.GetSprite(winner.LogoSpriteId), winner.TitleLocaKey.Translate());
    }
}

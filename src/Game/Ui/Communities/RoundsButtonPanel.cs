namespace Hollowmere.Ui;

/// <summary>Chooses which round a board shows.</summary>
public sealed class RoundsButtonPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RoundButton _roundPrefab = null!;

    readonly List<RoundButton> _buttons = [];

    /// <param name="data">The event of the contest.</param>
    /// <param name="board">The leaderboard that shows the chosen round.</param>
    /// <param name="current">The round that is chosen at first, unless the reward of another one waits.</param>
    public void Init(EventData data, LeaderboardTab board, int current)
    {
        var community = Context.Definitions.Get<CommunityDefinition>(data.Definition.CommunityId);
        void ShowRound(int round)
        {
            foreach (var button in _buttons) button.Select(round);
            board.Init(new(LeaderboardCategory.Contest, community.Id, round), data.GetCommunityRound(round)?.AsActivity(),
                community.ArticleIdToCollect);
            board.Show();
        }

        Context.Pool.ReturnChildren(_roundPrefab, Object.Rect);
        _buttons.Clear();
        foreach (var row in community.Rounds)
        {
            _buttons.Add(Context.Pool.Retrieve(_roundPrefab, Object.Rect)!);
            _buttons[^1].Init(community, data.GetCommunityRound(row.Round)!, ShowRound);
        }
        List<GiftData> waiting = [];
        Context.GetModel<IGiftModel>().GetGifts(waiting,
            gift => (gift.Metadata as CommunityRoundsGiftMetadata)?.CommunityId == community.Id, includeUnavailable: false);
        ShowRound((waiting.FirstOrDefault()?.Metadata as CommunityRoundsGiftMetadata)?.Round ?? current);
    }
}

/// <summary>
/// The button of a round. Shows the remaining time while the round runs, and afterwards the flag of the team that has won it.
/// </summary>
public sealed class RoundButton : RefreshingView
{
    [Wire] Button _button = null!;
    [Wire] Text _text = null!;
    [Wire] Image _winnerIcon = null!;
    [Wire] CountdownBehaviour _timer = null!;
    [Wire, Plays("SelectInstant DeselectInstant")] MotionGraph _rivu = null!;

    CommunityDefinition? _community;
    CommunityContestRoundData _round = null!;

    public void Init(CommunityDefinition community, CommunityContestRoundData round, Action<int> onClicked)
    {
        (_community, _round) = (community, round);
        _button.SetOnClickListener(() => onClicked(round.Round));
        Refresh();
    }

    public void Select(int round) => _rivu.StopAndSendEvent(round == _round.Round ? "SelectInstant" : "DeselectInstant");

    protected override void WhenCreated() =>
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(static e => e.Id.Category == LeaderboardCategory.Contest);

    protected override void Refresh()
    {
        if (_community == null) return;
        var winner = _community.FindTeam(Context.GetModel<ICommunityModel>()
            .GetWinner(LeaderboardCategory.Contest, _community.Id, _round.Round));
        _winnerIcon.SetActive(winner != null);
        if (winner != null) Context.Assets.LoadSprite(_winnerIcon, winner.LogoSpriteId);
        _text.Value = "GUI944".Translate(_round.Round);
        if (_round.IsRunning(Context.ServerTime)) _timer.Init(_round.EndsAt, "", textPrefix: _text.Value + " ·");
        else _timer.Stop();
    }
}

namespace Hollowmere.Ui;

/// <summary>A row with a button for each round of a contest.</summary>
public sealed class RoundsButtonPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RoundButton _roundPrefab = null!;

    RoundButton? _current;

    public delegate void OnRoundSelected(int round);

    /// <param name="onRoundSelected">Called for each click on a round, also for one on the chosen round.</param>
    /// <param name="currentRound">The round that is chosen at first.</param>
    public void Init(int communityId, OnRoundSelected onRoundSelected, int currentRound)
    {
        Context.Pool.ReturnChildren(_roundPrefab, Object.Rect);
        foreach (var row in Context.Definitions.Get<CommunityDefinition>(communityId).Rounds)
        {
            var button = Context.Pool.Retrieve(_roundPrefab, Object.Rect)!;
            button.Init(row, OnClicked, row.Round == currentRound);
            if (row.Round == currentRound) _current = button;
        }

        void OnClicked(RoundButton button)
        {
            if (_current != button) _current?.Deselect();
            _current = button;
            onRoundSelected(button.Round);
        }
    }
}

/// <summary>The button of a round, with its state.</summary>
public sealed class RoundButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire] Text _text = null!;
    [Wire] RoundStatusIndicator _status = null!;
    [Wire, Plays("SelectInstant DeselectInstant")] MotionGraph _rivu = null!;

    CommunityContestRoundDefinition? _definition;

    public delegate void OnRoundButtonClicked(RoundButton button);

    public int Round => _definition?.Round ?? 0;

    public void Init(CommunityContestRoundDefinition definition, OnRoundButtonClicked onRoundButtonClicked, bool isSelected)
    {
        _definition = definition;
        _text.Value = "GUI944".Translate(Round);
        _status.Init(definition);
        _button.SetOnClickListener(() =>
        {
            Select(true);
            onRoundButtonClicked(this);
        });
        Select(isSelected);
    }

    public void Select(bool state) => _rivu.StopAndSendEvent(state ? "SelectInstant" : "DeselectInstant");
    public void Deselect() => Select(false);
}

/// <summary>
/// The state of a round: a clock before it, the remaining time while it runs, and then the flag of the team that has won it.
/// </summary>
public sealed class RoundStatusIndicator : RefreshingView
{
    [Wire] Image _winnerIcon = null!;
    [Wire] UiRect _inactiveHolder = null!;
    [Wire] TimedActivityPanelBehaviour _activeHolder = null!;

    CommunityContestRoundDefinition? _roundDef;

    public void Init(CommunityContestRoundDefinition definition)
    {
        _roundDef = definition;
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(static e => e.Id.Category == LeaderboardCategory.Contest);
        RefreshOn<EventPresentationEvents.OnActiveRoundChanged>();
    }

    protected override void Refresh()
    {
        if (_roundDef == null || Context.GetModel<IEventModel>().GetCommunityRound(_roundDef.CommunityId, _roundDef.Round) is not { } round)
            return;
        var winner = Context.Definitions.Get<CommunityDefinition>(_roundDef.CommunityId).FindTeam(
            Context.GetModel<ICommunityModel>().GetWinner(LeaderboardCategory.Contest, _roundDef.CommunityId, round.Round));
        _winnerIcon.SetActive(winner != null);
        if (winner != null) Context.Assets.LoadSprite(_winnerIcon, winner.LogoSpriteId);
        _activeHolder.Init(winner == null ? round.AsActivity() : null);
        _inactiveHolder.SetActive(winner == null && Context.ServerTime < round.StartsAt);
    }
}

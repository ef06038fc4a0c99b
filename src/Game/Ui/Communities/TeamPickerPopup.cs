namespace Hollowmere.Ui;

/// <param name="Data">The event for which a team is chosen.</param>
[PopupData(PopupIds.TeamPicker)]
public sealed record TeamPickerParameters(EventData Data);

/// <summary>
/// Shows the teams of a community contest, of which the player joins one. The event is not open to players without a team, so its popup
/// closes, too, if they don't choose one.
/// </summary>
public sealed class TeamPickerPopup : MerrowPopup<TeamPickerParameters>
{
    [Wire] EventFrame _frame = null!;
    [Wire] UiRect _teamsParent = null!;
    [Wire] TeamPickerButton _teamPrefab = null!;

    /// <summary>What is said about the chosen team, or the request to choose one.</summary>
    [Wire] CanvasGroup _answer = null!;
    [Wire] CommunityTeamView _chosen = null!;
    [Wire] UiRect _prompt = null!;
    [Wire] Button _confirmButton = null!;

    readonly List<TeamPickerButton> _buttons = [];

    protected override void Init()
    {
        _frame.Init(Parameters.Data.PresentationData);
        Context.Pool.ReturnChildren(_teamPrefab, _teamsParent);
        _buttons.Clear();
        foreach (var team in Context.Definitions.Get<CommunityDefinition>(Parameters.Data.Definition.CommunityId).Teams)
        {
            _buttons.Add(Context.Pool.Retrieve(_teamPrefab, _teamsParent)!);
            _buttons[^1].Init(team);
        }
        RegisterEvent<EventPresentationEvents.OnCommunityTeamSelected>(OnCommunityTeamSelected);
        Select(null);
        ScheduleEachSecond(CloseWhenOver);
    }

    protected override void OnClose()
    {
        base.OnClose();
        if (Context.GetModel<IEventModel>().JoinRequired(Parameters.Data.Id)) Context.Popups.Close<EventPopup>();
    }

    void CloseWhenOver()
    {
        if (!Context.GameModel.IsPlayable(Parameters.Data.Id)) CloseAlone();
    }

    void OnCommunityTeamSelected(EventPresentationEvents.OnCommunityTeamSelected e)
    {
        _answer.CrossFade();
        _frame.Contractor.Get<CanvasGroup>()!.CrossFade();
        Select(Context.Definitions.Get<CommunityDefinition>(e.CommunityId).FindTeam(e.Id));
    }

    void Select(CommunityTeamDefinition? team)
    {
        foreach (var button in _buttons) button.Select(team);
        _prompt.SetActive(team == null);
        _chosen.SetActive(team != null);
        _confirmButton.SetActive(team != null);
        if (team == null) return;
        _chosen.Init(team.Id, team.CommunityId);
        _frame.Contractor.Init(team.Contractor, team);
        _confirmButton.SetOnClickListener(() =>
        {
            Context.ProcessCommand(new ActivateEventForTeamCommandInput(Parameters.Data.Id, team.CommunityId, team.Id));
            CloseSelf();
        });
    }
}

public sealed class TeamPickerButton : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire] TeamPicture _picture = null!;
    [Wire] Text _nameText = null!;
    [Wire, Plays("Reset Select Deselect")] MotionGraph _rivu = null!;

    CommunityTeamDefinition? _team;
    bool _isSelected;

    public void Init(CommunityTeamDefinition team)
    {
        (_team, _isSelected) = (team, false);
        _rivu.StopAndSendEvent("Reset");
        _nameText.Value = team.TitleLocaKey.Translate();
        _picture.Init(team);
        _button.SetOnClickListener(
            () => TriggerEventAsync(new EventPresentationEvents.OnCommunityTeamSelected(team.Id, team.CommunityId)));
    }

    public void Select(CommunityTeamDefinition? chosen)
    {
        if (_isSelected == (chosen == _team)) return;
        _isSelected = !_isSelected;
        _rivu.StopAndSendEvent(_isSelected ? "Select" : "Deselect");
    }
}

/// <summary>Shows what a team is about.</summary>
public sealed class CommunityTeamView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _nameText = null!, _descriptionText = null!;
    [Wire] Image _logoImage = null!;

    public void Init(int teamId, int communityId)
    {
        if (Context.Definitions.Get<CommunityDefinition>(communityId).FindTeam(teamId) is not { } team) return;
        _nameText.Value = team.TitleLocaKey.Translate();
        _descriptionText.Value = team.DescriptionLocaKey.Translate();
        Context.Assets.LoadSprite(_logoImage, team.LogoSpriteId);
    }
}

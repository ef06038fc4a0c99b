namespace Hollowmere.Ui;

/// <summary>A region as a stop on the line: a click travels there. Each of its modules sees to one matter of it.</summary>
public sealed class RegionCard : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    readonly List<RegionCardModule> _modules = [];

    /// <summary>The card itself, and the word on it that says so.</summary>
    [Wire] Button _navigateToRegionButton = null!;
    [Wire] Button _goButton = null!;

    /// <summary>For a region where the player has never been.</summary>
    [Wire] ButtonBehaviour _unlockButton = null!;
    [Wire] CanvasGroup _buttons = null!;
    [Wire] LastLook _buttonsBefore = null!;

    /// <summary>The way from the region before.</summary>
    [Wire] UiRect _line = null!;

    /// <summary>The region in which the player works is wider than the others.</summary>
    [Wire] LayoutItem _room = null!;
    [Wire] float _ownWidth;

    [Wire, Plays("FadeIn Reveal Refuse", Reports = "OnBurst OnRevealed")] MotionGraph _rivu = null!;

    public RegionDefinition Definition { get; private set; } = null!;

    /// <summary>Whether the player can travel there.</summary>
    public bool IsAvailable { get; private set; }

    public void Init(RegionDefinition definition)
    {
        (Definition, IsAvailable) = (definition, IsReached(definition));
        _room.Preferred = new(definition.Id == Context.GetModel<IPlayerModel>().Region?.Id ? _ownWidth : -1, -1);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(definition, IsAvailable);
        _navigateToRegionButton.SetOnClickListener(OnCardClicked);
        _goButton.SetOnClickListener(OnCardClicked);
        _unlockButton.Init(OnUnlockClicked);
        ShowButtons(isUnlocked: Context.GetModel<IRegionModel>().IsVisited(definition.Id));
        _rivu.Listen("OnBurst", OnBurst, alone: true);
        _rivu.Listen("OnRevealed", OnRevealed, alone: true);
    }

    /// <summary>As this stop of the line, after those before it.</summary>
    public void Appear(int stop)
    {
        _line.SetActive(stop > 0);
        _rivu.Vars["sibling_index"] = stop;
        _rivu.StopAndSendEvent("FadeIn");
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        _rivu.Stop();
        foreach (var module in _modules) module.OnReturnToPool();
    }

    /// <summary>The region of an event or a season is open while that runs.</summary>
    bool IsReached(RegionDefinition region)
    {
        if (Context.GetModel<IPlayerModel>().Level < region.LevelFrom) return false;
        var activity = region.ContentCategoryId switch
        {
            ContentCategory.Event => Context.GetModel<IEventModel>()?.GetByRegionId(region.Id)?.Activity,
            ContentCategory.Guild => Context.GetModel<ISeasonModel>().GetByRegionId(region.Id)?.Activity,
            _ => null,
        };
        return activity?.IsRunning(Context.ServerTime) != false;
    }

    void ShowButtons(bool isUnlocked)
    {
        _unlockButton.SetActive(IsAvailable && !isUnlocked);
        _goButton.SetActive(IsAvailable && isUnlocked);
    }

    /// <summary>Some events let nobody into their region who has no team yet.</summary>
    void OnUnlockClicked()
    {
        var events = Context.GetModel<IEventModel>();
        if (Definition is { ContentCategoryId: ContentCategory.Event, EventRegistrationRequired: true }
            && events.GetByRegionId(Definition.Id) is { } data && events.JoinRequired(data.Id))
            Context.Popups.Open(new TeamPickerParameters(data));
        else _rivu.StopAndSendEvent("Reveal");
    }

    void OnBurst()
    {
        _buttonsBefore.Take(_buttons);
        ShowButtons(isUnlocked: true);
    }

    /// <summary>A region stays open once the player has been there, so that is where it leads, unless he has turned to something else.</summary>
    void OnRevealed()
    {
        foreach (var module in _modules) module.OnRevealed();
        if (Context.Popups.Peek() is RegionSelectPopup { State: PopupState.Open }) OnCardClicked();
    }

    void OnCardClicked()
    {
        if (IsAvailable || Context.Settings.LockedRegionVisitMode)
            RegionTravel.To(
                Context, Definition.Id, GetInParents<RegionSelectPopup>()?.FindPlace(Definition.Id), LocationParameters.OpenAndZoomIn);
        else
        {
            _rivu.Send("Refuse");
            if (Definition.ContentCategoryId == ContentCategory.Regular)
                Context.Notifications.Show("GUI078".Translate(Definition.LevelFrom));
        }
    }
}

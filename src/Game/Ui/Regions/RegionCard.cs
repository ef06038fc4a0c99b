namespace Hollowmere.Ui;

/// <summary>
/// The card of a region, which is a stop on the line. A click travels there. Each of its modules handles one aspect of the region.
/// </summary>
public sealed class RegionCard : OrvelKestraBehavior<PresentationContext>, IPoolable
{
    readonly List<RegionCardModule> _modules = [];

    /// <summary>The card itself, and the button on it that does the same.</summary>
    [Wire] Button _navigateToRegionButton = null!;
    [Wire] Button _goButton = null!;

    /// <summary>Unlocks a region where the player has never been.</summary>
    [Wire] ButtonBehaviour _unlockButton = null!;
    [Wire] CanvasGroup _buttons = null!;
    [Wire] CrossFader _buttonsBefore = null!;

    /// <summary>The piece of the line that comes from the previous region.</summary>
    [Wire] UiRect _line = null!;

    /// <summary>Makes the card of the player's current region wider than the others.</summary>
    [Wire] LayoutItem _room = null!;
    [Wire] float _ownWidth;

    [Wire, Plays("FadeIn Reveal Refuse", Reports = "OnBurst OnRevealed")] MotionGraph _rivu = null!;

    public RegionDefinition Definition { get; private set; } = null!;

    /// <summary>Whether the player can travel there.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>Whether the card leads to a reward that waits for the player.</summary>
    public bool HasReward => _modules.OfType<RegionCardProgressModule>().Any(static module => module.HasReward);

    public void Init(RegionDefinition definition)
    {
        (Definition, IsAvailable) = (definition, IsReached(definition));
        _room.Preferred = new(definition.Id == Context.GetModel<IPlayerModel>().Region?.Id ? _ownWidth : -1, -1);
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(definition, IsAvailable, () => Init(definition));
        _navigateToRegionButton.SetOnClickListener(OnCardClicked);
        _goButton.SetOnClickListener(OnCardClicked);
        _unlockButton.Init(OnUnlockClicked);
        ShowButtons(isUnlocked: Context.GetModel<IRegionModel>().IsVisited(definition.Id));
        _rivu.Listen("OnBurst", OnBurst, alone: true);
        _rivu.Listen("OnRevealed", OnRevealed, alone: true);
    }

    /// <summary>Fades the card in as this stop of the line, after the stops before it.</summary>
    public void Appear(int stop)
    {
        _line.SetActive(stop > 0);
        _rivu.SetVariable("sibling_index", stop);
        _rivu.StopAndSendEvent("FadeIn");
    }

    public void OnRetrieveFromPool() { }

    public void OnReturnToPool()
    {
        _rivu.Stop();
        foreach (var module in _modules) module.OnReturnToPool();
    }

    /// <summary>
    /// Whether the player can travel to a region. The region of an event or a season is open while the event or season runs.
    /// </summary>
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

    /// <summary>Unlocks the region. Some events require the player to join a team first.</summary>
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

    /// <summary>
    /// Travels to the region as soon as it is revealed, since it only stays unlocked once the player has been there. If they have turned to
    /// something else in the meantime, nothing happens.
    /// </summary>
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

namespace Hollowmere.Ui;

/// <summary>Shows the player's level and the progress to the next one. A click shows the exact numbers.</summary>
public sealed class PlayerLevelPanel : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    /// <summary>How long the panel takes to appear after a popup, in seconds.</summary>
    const float LevelupAnimationDelay = 0.5f;

    [Wire] Text _valueText = null!;
    [Wire] Text _nameText = null!;
    [Wire] ProgressBarFillAmountComponent _progress = null!;
    [Wire] SceneObject? _tooltip;
    [Wire] Text? _tooltipPlayerName, _tooltipTitle, _tooltipText;
    [Wire, Plays("Show Hide")] MotionGraph? _tooltipRivu;

    /// <summary>The level that the bar shows, and the experience points that are needed for the next one.</summary>
    (int Level, int Needs) _shown;
    bool _isNewLevel;

    /// <summary>The player's experience points, and those that are needed for the next level; 0 on the last level.</summary>
    (int Has, int Needs) Experience
    {
        get
        {
            var model = Context.GetModel<IPlayerModel>();
            int level = model.GetPlayer().Level;
            return (Context.GetModel<IWarehouseModel>().GetAmount(Articles.Xp),
                level >= model.MaxLevel ? 0 : Context.Definitions.Get<PlayerLevelDefinition>(level).Xp);
        }
    }

    string Title => "GUI011".Translate(Context.GetModel<IPlayerModel>().Level);
    string Progress => Experience is (var has, > 0 and var needs) ? $"{has:N0} / {needs:N0}" : "player.top".Translate();

    public void Refresh()
    {
        if (!Object.ActiveInTree) return;
        var player = Context.GetModel<IPlayerModel>().GetPlayer();
        var (xp, required) = Experience;
        _valueText.Value = player.Level.ToString(CultureInfo.InvariantCulture);
        _nameText.Value = player.Name ?? "";
        if (player.Level > _shown.Level) _progress.SetOverflowPreAnimation(_shown.Needs);
        _shown = (player.Level, required);
        _progress.SetProgress(required == 0 ? 1 : xp, Math.Max(1, required));
        if (_tooltipPlayerName.Alive()) _tooltipPlayerName.Value = player.Name ?? "";
        if (_tooltipTitle.Alive()) _tooltipTitle.Value = Title;
        if (_tooltipText.Alive()) _tooltipText.Value = Progress;
    }

    /// <summary>Hides the exact numbers. Returns whether they were visible.</summary>
    public bool HideNumbers()
    {
        if (!_tooltip.Alive() || !_tooltip.Active) return false;
        _tooltipRivu.StopAndSendEventSafe("Hide");
        return true;
    }

    public void OnPointerClick(PointerEvent e)
    {
        Refresh();
        if (_tooltip.Alive()) _tooltipRivu.StopAndSendEventSafe(_tooltip.Active ? "Hide" : "Show");
        else Context.ShowTooltip(Transform.Position, Title, Progress);
    }

    protected override void WhenCreated()
    {
        HideTooltip();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => Refresh());
        RegisterEvent<PlayerEvents.OnPlayerNameChanged>(_ => Refresh());
        RegisterEvent<PopupEvents.OnPopupClosed>(OnPopupClosed);
    }

    protected override void WhenEnabled()
    {
        if (_isNewLevel) StartLevelupAnimation();
        else Refresh();
    }

    /// <summary>
    /// Lets the bar of a new level fill up from zero. It waits until the panel has appeared after the celebration of the level.
    /// </summary>
    void StartLevelupAnimation()
    {
        _isNewLevel = false;
        Refresh();
        _progress.SetProgressFromScratch(Math.Max(1, _shown.Needs));
        ScheduleOnce(Refresh, LevelupAnimationDelay);
    }

    protected override void WhenDisabled() => HideTooltip();

    void OnPopupClosed(PopupEvents.OnPopupClosed e)
    {
        if (e.PopupId != PopupIds.LevelUp) return;
        _isNewLevel = true;
        if (ActiveAndEnabled) StartLevelupAnimation();
    }

    void HideTooltip()
    {
        if (_tooltip.Alive()) _tooltip.Active = false;
    }

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (e.ArticleId == Articles.Xp) Refresh();
    }
}

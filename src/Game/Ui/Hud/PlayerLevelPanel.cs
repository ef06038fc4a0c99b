namespace Hollowmere.Ui;

/// <summary>The player's level and his way to the next one. A click tells the exact numbers.</summary>
public sealed class PlayerLevelPanel : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    [Wire] Text _valueText = null!;
    [Wire] Text _nameText = null!;
    [Wire] FillingBar _progress = null!;
    [Wire] SceneObject? _tooltip;
    [Wire] Text? _tooltipPlayerName, _tooltipTitle, _tooltipText;
    [Wire, Plays("Show Hide")] MotionGraph? _tooltipRivu;

    public void Refresh()
    {
        if (!Object.ActiveInTree) return;
        var player = Context.GetModel<IPlayerModel>().GetPlayer();
        int xp = Context.GetModel<IWarehouseModel>().GetAmount(Articles.Xp);
        bool isTop = player.Level >= Context.GetModel<IPlayerModel>().MaxLevel;
        int required = Context.Definitions.Get<PlayerLevelDefinition>(player.Level).Xp;
        _valueText.Value = player.Level.ToString(CultureInfo.InvariantCulture);
        _nameText.Value = player.Name ?? "";
        _progress.FillTo(player.Level, isTop || required == 0 ? 1 : (float)xp / required);
        if (_tooltipPlayerName.Alive()) _tooltipPlayerName.Value = player.Name ?? "";
        if (_tooltipTitle.Alive()) _tooltipTitle.Value = LocalizationProvider.Translate("GUI011", player.Level);
        if (_tooltipText.Alive()) _tooltipText.Value = isTop ? "player.top".Translate() : $"{xp:N0} / {required:N0}";
    }

    /// <summary>Whether the exact numbers were shown until now.</summary>
    public bool HideNumbers()
    {
        if (!_tooltip.Alive() || !_tooltip.Active) return false;
        _tooltipRivu?.StopAndSendEvent("Hide");
        return true;
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!_tooltip.Alive()) return;
        Refresh();
        _tooltipRivu?.StopAndSendEvent(_tooltip.Active ? "Hide" : "Show");
    }

    protected override void WhenCreated()
    {
        HideTooltip();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(OnArticleChanged);
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
        RegisterEvent<PlayerEvents.OnPlayerNameChanged>(OnPlayerNameChanged);
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDisabled() => HideTooltip();

    void HideTooltip()
    {
        if (_tooltip.Alive()) _tooltip.Active = false;
    }

    void OnPlayerLeveledUp(PlayerEvents.OnPlayerLeveledUp e) => Refresh();
    void OnPlayerNameChanged(PlayerEvents.OnPlayerNameChanged e) => Refresh();

    void OnArticleChanged(WarehouseEvents.OnArticleChanged e)
    {
        if (e.ArticleId == Articles.Xp) Refresh();
    }
}

namespace Hollowmere.Ui;

/// <summary>Shows how many people live in the city, and how many are needed for the next level of the warehouse.</summary>
public sealed class PopulationPanelCityRevertBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] DisplayAddResourceComponent _population = null!;
    [Wire] Text? _warehouseRequirementsText, _warehouseMaxText;
    [Wire] SceneObject? _tooltip;

    /// <summary>Visible if there are enough people for the next warehouse level; then only their number is shown.</summary>
    [Wire] UiRect _enoughMark = null!;
    [Wire] Button _tooltipButton = null!;
    [Wire] bool _leadsToShop = true;
    [Wire] Color _insufficientPopulationColor, _sufficientPopulationColor;
    [Wire, Plays("Show Hide")] MotionGraph? _tooltipRivu;

    public void Init()
    {
        int population = Context.GetModel<ICityLoopModel>().Population;
        var next = Context.GetModel<IWarehouseModel>().GetNextLevelDefinition();
        if (_leadsToShop && Context.HasFeature(Feature.CityShop)) _population.ShowPlusButton();
        else _population.HidePlusButton();
        bool isWanted = next != null && population < next.RequiredPopulationLimit;
        _enoughMark.SetActive(next != null && !isWanted);
        _population.IconAmount.AmountFormat = isWanted ? $"{{0:N0}}/{next!.RequiredPopulationLimit:N0}" : "{0:N0}";
        _population.SetAmount(population);
        _warehouseMaxText.SetActiveSafe(next == null);
        _warehouseRequirementsText.SetActiveSafe(next != null);
        if (next == null || !_warehouseRequirementsText.Alive()) return;

        var color = isWanted ? _insufficientPopulationColor : _sufficientPopulationColor;
        _warehouseRequirementsText.Value = $"{$"{population:N0}".Colorize(color)}/{next.RequiredPopulationLimit:N0}";
    }

    public void ToggleTooltip()
    {
        if (_tooltip.Alive() && !HideTooltip()) _tooltipRivu.StopAndSendEventSafe("Show");
    }

    /// <summary>Hides the tooltip. Returns whether it was visible.</summary>
    public bool HideTooltip()
    {
        if (_tooltip is not { Active: true }) return false;
        _tooltipRivu.StopAndSendEventSafe("Hide");
        return true;
    }

    protected override void WhenStarted()
    {
        _tooltipButton.SetOnClickListener(ToggleTooltip);
        _population.Initialize(Context.GetModel<ICityLoopModel>().Population, () => Context.City.OpenBuildingShop(BuildingShopCategory.Shop, -1));
    }

    protected override void WhenEnabled()
    {
        Init();
        RegisterEvent<CityModelEvents.OnPopulationChanged>(_ => Init());
        RegisterEvent<WarehouseEvents.OnWarehouseChanged>(_ => Init());
    }

    protected override void WhenDisabled()
    {
        if (_tooltip.Alive()) _tooltip.Active = false;
    }
}

/// <summary>Shows the population panel once the player has reached the level of its feature.</summary>
public sealed class PopulationPanelSwitcher : OrvelKestraBehavior<PresentationContext>
{
    [Wire] PopulationPanelCityRevertBehaviour _cityRevertPopulationPanel = null!;
    [Wire] string _featureId = "population";

    public void TryShowPanel() => _cityRevertPopulationPanel.SetActive(true);

    protected override void WhenCreated() => RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);

    protected override void WhenStarted()
    {
        bool mustWait = Context.GetModel<IGameFeatureModel>().HasFeature(_featureId, out int levelFrom, out _)
            && Context.GetModel<IPlayerModel>().Level < levelFrom;
        if (!mustWait) TryShowPanel();
    }

    void OnPlayerLeveledUp(PlayerEvents.OnPlayerLeveledUp e)
    {
        if (!Context.HasFeature(_featureId)) return;
        UnregisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
        TryShowPanel();
    }
}

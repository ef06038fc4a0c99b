namespace Hollowmere.Ui;

/// <summary>The time until a building can grow again, and gems that end it.</summary>
public sealed class BuildingSpeedUpModule : OrvelKestraBehavior<PresentationContext>, ISubjectCard
{
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] BuyButtonBehaviour _speedUpButton = null!;

    CityLoopBuildingData _building = null!;
    Action _onRefresh = null!;

    public Subject Subject =>
        new(_building.Definition.NameLocaKey.Translate(), _building.Definition.GetSpriteId(_building.Level));

    bool IsWaiting => _building.UpgradeTask?.AvailableFrom > Context.ServerTime;

    /// <param name="building">One with a task.</param>
    /// <param name="onRefresh">When the wait is over.</param>
    public void Init(CityLoopBuildingData building, Action onRefresh)
    {
        (_building, _onRefresh) = (building, onRefresh);
        _countdown.Init(building.UpgradeTask!.AvailableFrom, "0s");
        ShowPrice();
        Schedule(RefreshTimeAndSpeedUpPrice, 1, 1);
    }

    void RefreshTimeAndSpeedUpPrice()
    {
        if (IsWaiting) ShowPrice();
        else _onRefresh();
    }

    void ShowPrice()
    {
        var price = Context.GameModel.GetSpeedUpPrice((_building.UpgradeTask!.AvailableFrom - Context.ServerTime).TotalSeconds, 1);
        _speedUpButton.Init(new BuyWithArticlesStrategy(new(Context, price, options: BuyWithArticlesOptions.BuyMissing)), SpeedUp);
        _speedUpButton.SetStyle(ButtonStyle.Secondary);
    }

    /// <summary>The time may have run out while the player was asked.</summary>
    void SpeedUp()
    {
        if (IsWaiting) Context.ProcessCommand(new SpeedUpUpgradeTaskData(_building.InstanceId));
        _onRefresh();
    }
}

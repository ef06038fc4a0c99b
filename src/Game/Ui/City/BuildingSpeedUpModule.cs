namespace Hollowmere.Ui;

/// <summary>Shows the time until a building can be upgraded again, and the button that ends the wait for gems.</summary>
public sealed class BuildingSpeedUpModule : OrvelKestraBehavior<PresentationContext>, ISubjectCard
{
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] SpeedUpButton _speedUpButton = null!;

    CityLoopBuildingData _building = null!;
    Action _onRefresh = null!;

    public Subject Subject =>
        new(_building.Definition.NameLocaKey.Translate(), _building.Definition.GetSpriteId(_building.Level));

    bool IsWaiting => _building.UpgradeTask?.AvailableFrom > Context.ServerTime;

    /// <param name="building">A building with an upgrade task.</param>
    /// <param name="onRefresh">Called when the wait is over.</param>
    public void Init(CityLoopBuildingData building, Action onRefresh)
    {
        (_building, _onRefresh) = (building, onRefresh);
        _countdown.Init(building.UpgradeTask!.AvailableFrom, "0s");
        _speedUpButton.Init(Context.ServerTime, building.UpgradeTask!.AvailableFrom, () =>
        {
            Context.ProcessCommand(new SpeedUpUpgradeTaskData(building.InstanceId));
            _onRefresh();
        });
        Schedule(RefreshWhenOver, 1, 1);
    }

    void RefreshWhenOver()
    {
        if (!IsWaiting) _onRefresh();
    }
}

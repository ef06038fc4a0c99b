namespace Hollowmere.Ui;

/// <summary>The train's trip, which can be sped up, and after that its unloading.</summary>
public sealed partial class FleetTrainView
{
    const double ArrivalCheckInterval = 1;

    [Wire] UiRect _doneHolder = null!;
    [Wire] SpeedUpButton _speedUpButton = null!;
    [Wire] ButtonBehaviour _actionButton = null!;

    void InitTrip()
    {
        _speedUpButton.InitTrip(_train);
        CheckArrival();
    }

    /// <summary>Checks whether the train has arrived: once a second, and exactly at the end of the trip.</summary>
    void CheckArrival()
    {
        double remaining = (_route.ArrivalTime - Context.ServerTime).TotalSeconds;
        ShowState(hasArrived: remaining <= 0);
        if (remaining > 0) ScheduleOnce(CheckArrival, Math.Min(remaining, ArrivalCheckInterval));
        else if (!Trains.RequireCollect(_train.InstanceId))
            TriggerEventAsync(new TrainPresentationEvents.OnFleetTrainUpdated(_train.InstanceId));
    }

    void ShowState(bool hasArrived)
    {
        _speedUpButton.SetActive(!hasArrived);
        _doneHolder.SetActive(hasArrived);
        _actionButton.SetActive(hasArrived);
        if (hasArrived) InitActionButton();
    }

    void InitActionButton()
    {
        // a train that has nothing on board leaves the list at its arrival
        bool hasRoom = _cargo.Id == 0 || Context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(_cargo.Id);
        _actionButton.Init(hasRoom ? ButtonStyle.Primary : ButtonStyle.Destructive, hasRoom ? OnCollectClicked : OnWarehouseFullClicked);
        _actionButton.SetContent((hasRoom ? "GUI004" : "GUI090").Translate());
    }

    void OnCollectClicked()
    {
        _actionButton.Disable();
        if (!Context.Unload(_train.InstanceId, _actionButton.Transform.Position)) InitActionButton();
    }

    void OnWarehouseFullClicked() => Context.ScreenNavigator.ToFullWarehouse();

    /// <summary>
    /// Updates the cargo and the button: what didn't fit into the warehouse is still on the train, and another train may have taken the
    /// room.
    /// </summary>
    void OnArticleChanged()
    {
        if (!_route.HasArrived(Context.ServerTime)) return;
        var cargo = Trains.GetCargo(_train.InstanceId);
        if (cargo.Amount < 1) return;                                    // the list removes an empty train
        _cargo = cargo;
        InitCargo();
        InitActionButton();
    }

    /// <summary>Updates the button when the warehouse has become larger or smaller.</summary>
    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (e.Category == BoostCategory.WarehouseCapacity && _route.HasArrived(Context.ServerTime)) InitActionButton();
    }

    void OnTrainSpedUp(TrainEvents.OnTrainSpedUp e)
    {
        if (e.TrainId != _train.InstanceId) return;
        _route = Trains.GetRoute(e.TrainId);
        CheckArrival();
    }
}

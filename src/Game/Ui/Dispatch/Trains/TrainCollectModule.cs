namespace Hollowmere.Ui;

/// <summary>Unloads a train that is back. If there is no room for the cargo, the button leads to the warehouse.</summary>
public sealed class TrainCollectModule : DispatchableTrainModule
{
    [Wire] ButtonBehaviour _collectButton = null!;

    protected override void OnInit()
    {
        _collectButton.SetActive(Data.IsCollectable);
        if (!Data.IsCollectable) return;
        bool hasRoom = Context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(GetCargo().Id);
        _collectButton.Init(
            hasRoom ? ButtonStyle.Primary : ButtonStyle.Destructive, hasRoom ? OnCollectClicked : Context.ScreenNavigator.ToFullWarehouse);
        _collectButton.SetContent((hasRoom ? "GUI004" : "GUI090").Translate());
    }

    void OnCollectClicked() => Context.Unload(Train.InstanceId, _collectButton.Transform.Position);
}

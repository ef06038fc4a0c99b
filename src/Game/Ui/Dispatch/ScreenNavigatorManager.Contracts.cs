namespace Hollowmere.Presentation;

/// <summary>Leads the player to contracts.</summary>
public sealed partial class ScreenNavigatorManager
{
    public void NavigateToContract(ContractData data, string headerLocaKey, string messageLocaKey, string? viewSpriteId = null) =>
        Context.Popups.Open(new ContractParameters(data, headerLocaKey, messageLocaKey) { ViewSpriteId = viewSpriteId });

    /// <summary>
    /// Leads to the dock. A popup that is already open is hidden meanwhile, and leads the camera back when it is shown again.
    /// </summary>
    public void ToDock(CameraFollowOptions cameraOptions = CameraFollowOptions.None, bool closeAll = false)
    {
        NavigateToDock(cameraOptions, closeAll);
        Context.Popups.Open(
            new ShipTradeParameters(Context.GetModel<IShipModel>().Current()),
            PopupOptions.ForceFullscreen | PopupOptions.HideCoveredInstantly, ComeBack());
    }

    /// <summary>Shows a ship: that of an event in the event's popup, any other one at the dock.</summary>
    public void NavigateToShip(ContractData? data, string category)
    {
        CloseAllPopups();
        Screens.ShowScreen(ScreenEnum.Station, new ScreenInitParameters());
        if (data == null) return;
        if (category != ContractListCategory.ShipLoop)
        {
            if (Context.GetModel<IEventModel>().GetByContractListId(data.Id.ListId) is { } owner)
                NavigateToEvent(owner, EventTabs.ShipContracts);
        }
        else if (data.IsValid(Context.ServerTime) && !data.IsAway()) Context.Popups.Open(new ShipTradeParameters(data));
    }
}

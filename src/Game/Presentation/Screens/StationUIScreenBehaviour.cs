namespace Hollowmere.Presentation;

/// <summary>The interface over the station. The city opens and finds its building panel here.</summary>
public sealed class StationUIScreenBehaviour : UIScreenBehaviour
{
    /// <summary>Opens the building panel in place of all other popups, unless it is open already.</summary>
    public void SetCityPanelActive()
    {
        if (Context.Popups.IsVisible(PopupIds.Building)) return;
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(new BuildingParameters());
    }

    /// <summary>Returns the building panel; null unless it is open.</summary>
    public ICityBuildingPanel? GetActiveCityBuildingPanel() => Context.Popups.Get<BuildingPopup>();
}

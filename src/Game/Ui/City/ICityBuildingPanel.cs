namespace Hollowmere.Ui;

/// <summary>The interface through which the city uses the popup in which buildings are viewed, placed and moved.</summary>
public interface ICityBuildingPanel
{
    /// <summary>Whether a building is being placed or moved. Other things in the world then don't react.</summary>
    bool ShouldBlockUi { get; }

    void InitForExistingBuilding(int buildingInstanceId, Transform cityBuildingTransform);
    void InitForBuyNewBuilding(int offerId, int parcel);
    void InitForMoveFromInventoryBuilding(int buildingInstanceId, int parcel);
    void OnParcelClicked(int parcelNumber);
}

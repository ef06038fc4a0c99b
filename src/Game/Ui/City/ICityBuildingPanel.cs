namespace Hollowmere.Ui;

/// <summary>What the city asks of the popup in which its buildings are seen, placed and moved.</summary>
public interface ICityBuildingPanel
{
    /// <summary>A building is on its way: other things in the world keep quiet.</summary>
    bool ShouldBlockUi { get; }

    void InitForExistingBuilding(int buildingInstanceId, Transform cityBuildingTransform);
    void InitForBuyNewBuilding(int offerId, int parcel);
    void InitForMoveFromInventoryBuilding(int buildingInstanceId, int parcel);
    void OnParcelClicked(int parcelNumber);
}

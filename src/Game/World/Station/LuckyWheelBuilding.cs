using Hollowmere.Models.LuckyWheels;
using Hollowmere.Ui;

namespace Hollowmere.World;

public sealed class LuckyWheelBuilding : FeatureBuilding
{
    [Wire] int _luckyWheelId;

    protected override void OnClick()
    {
        if (HasWheel()) Context.Popups.Open(new LuckyWheelParameters(_luckyWheelId));
    }

    protected override void CreateMarker(Transform markerLocation)
    {
        if (HasWheel()) Context.Markers.Create<LuckyWheelMarker>(markerLocation)?.Init(_luckyWheelId, OnBuildingClicked);
    }

    bool HasWheel()
    {
        bool exists = Context.GetModel<ILuckyWheelModel>().Get(_luckyWheelId) != null;
        if (!exists) Log.Error("Missing Lucky Wheel Data!");
        return exists;
    }
}

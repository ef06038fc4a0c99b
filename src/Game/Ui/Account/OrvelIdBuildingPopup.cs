/*
 * Presents the building named by the settings at the level the gift grants, while the camera zooms
 * to the parcel given in the parameters. Init sets up the info module, the button to the account
 * and two events that close the popup; OnClose brings the world view back.
 */
namespace Hollowmere.Ui;

/// <param name="Building">The parcel for the house.</param>
[PopupData(PopupIds.OrvelIdBuilding)]
public readonly record struct OrvelIdBuildingParameters(Transform Building);

/// <summary>Shows the house that players get for creating an account, and leads to the account.</summary>
public sealed class OrvelIdBuildingPopup : MerrowPopup<OrvelIdBuildingParameters>
{
    const string LogTag = "OrvelIdBuildingPopup", Module = "orvel_id";

    [Wire] BuildingInfoModule _info = null!;
    [Wire] ButtonBehaviour _redirectButton = null!;

    public override string FaderCategory => "";
    public override bool AllowCameraMovement => true;

    protected override void Init()
    {
        int id = Context.Definitions.GetSetting(Module, GameSettingKey.BuildingId);
        if (Context.Definitions.Find<CityLoopBuildingDefinition>(id) is not { } building)
        {
            Log.Error($"No building found for id '{id}' for orvel parcel. Building will not be spawned.", LogTag);
            CloseSelf();
            return;
        }
        _info.Init(building, GetLevel(building), showUpgradeOptions: false);
        _redirectButton.Init(() => Context.Popups.Open(new OrvelIdParameters()));
        Context.City.WorldHandler.ZoomOnBuilding(Parameters.Building);
        Context.SharedMaterials.HighlightHierarchy(Parameters.Building, highlight: true);
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => CloseSelf());
        // Another building's popup takes the place of this one; other popups, such as the account
        // opened by the button above, leave it open.
        RegisterEvent<PopupEvents.OnPopupOpened>(e => { if (e.PopupId == PopupIds.Building) CloseSelf(); });
    }

    protected override void OnClose()
    {
        base.OnClose();
        Context.City.WorldHandler.RestoreWorld();
    }

    /// <summary>
    /// The gift's first city building item carries the level in its Amount, so an Amount of 3 shows
    /// level 3. Without such an item, the default one fails IsValid and the building's highest
    /// level is used.
    /// </summary>
    static int GetLevel(CityLoopBuildingDefinition building)
    {
        var gift = Context.Definitions.GetSetting(Module, GameSettingKey.GiftReward).Get(Reward.Empty);
        var house = gift.FirstOrDefault(static item => item.Id == ItemCategory.CityBuilding);
        if (house.IsValid()) return house.Amount;
        Log.Error("No building found in reward for orvel id creation. Using max level.", LogTag);
        return building.MaxLevel;
    }
}

namespace Hollowmere.World;

/// <summary>
/// The parcel for the house that players get with an account. Players without an account see a preview of the house there. A click on it
/// tells them about accounts.
/// </summary>
public sealed class OrvelIdParcel : BuildingParcelBehaviour
{
    const string LogTag = "OrvelIdParcel";

    bool _hasPreview;

    public override bool IsEmpty => HasAccount && base.IsEmpty;

    bool HasAccount => Context.GetModel<IGameModel>().HasOrvelIdRegistered;
    bool IsOffered => Context.HasFeature(Feature.OrvelIdOnboarding);

    public override void Init(int parcelId)
    {
        base.Init(parcelId);
        RegisterEvent<OrvelIdEvents.OnOrvelIdRegistered>(_ => UpdateGrounds());
        RegisterEvent<FeatureEvents.OnFeatureToggled>(_ => UpdateGrounds());
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => UpdateGrounds());
    }

    protected override void OnParcelClick()
    {
        if (HasAccount) base.OnParcelClick();
        else if (IsOffered && Context.City.Panel is not { ShouldBlockUi: true })
        {
            Context.Popups.CloseAll(instant: false);
            Context.Popups.Open(new OrvelIdBuildingParameters(Transform));
        }
    }

    protected override void UpdateGrounds()
    {
        if (!HasAccount && IsOffered)
        {
            if (!_hasPreview) ShowPreview();
            return;
        }
        if (_hasPreview) ReleaseExistingBuilding();
        _hasPreview = false;
        if (HasAccount) base.UpdateGrounds();
        else
        {
            Context.Markers.Remove(Transform);
            ShowGrounds(construction: true, forSale: false);
        }
    }

    protected override void OnBuildingInstantiated(SceneObject? instance)
    {
        base.OnBuildingInstantiated(instance);
        if (instance?.Get<CityBuildingBehaviour>() is not { } house) return;
        house.SetClickAction(OnParcelClick);
        Context.Markers.Create<OrvelIdBuildingMarker>(Transform, (Action)OnParcelClick);
    }

    void ShowPreview()
    {
        int id = Context.Definitions.GetSetting("orvel_id", GameSettingKey.BuildingId);
        _hasPreview = true;
        if (Context.Definitions.Find<CityLoopBuildingDefinition>(id) is not { } house)
        {
            Log.Error($"No building found for id '{id}' for orvel parcel. Building will not be spawned.", LogTag);
            return;
        }
        ShowGrounds(construction: false, forSale: false);
        InitBuilding(house.GetPrefabAddressablesPath(0));
    }
}

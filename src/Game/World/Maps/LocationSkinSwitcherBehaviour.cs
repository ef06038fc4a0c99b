namespace Hollowmere.World;

/// <summary>Gives a place the look that the player has chosen for it.</summary>
public sealed class LocationSkinSwitcherBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const string Folder = "LocationSkins/";

    /// <summary>The look of the place without a skin.</summary>
    [Wire] SceneObject _plain = null!;

    SceneObject? _currentSkin;
    int _skinId;

    int LocationId => GetInParents<LocalMapLocationBehaviour>()!.LocationId;

    /// <summary>Shows the skin that is chosen in the model.</summary>
    public void CheckLocationSkin() => Show(Context.GetModel<ILocationModel>().GetLocationSkinId(LocationId));

    /// <summary>Shows a skin. The old look stays until the new one is loaded. An unknown id stands for no skin.</summary>
    public void Show(int skinId)
    {
        if (skinId == _skinId) return;
        _skinId = skinId;
        if (Context.Definitions.Find<LocationSkinDefinition>(skinId) is not { } skin) Replace(null);
        else
            Context.Assets.InstantiateAsset(Folder + skin.AssetName, Transform, spawned => OnSkinSpawned(skin, spawned), shouldRetry: true);
    }

    protected override void WhenEnabled()
    {
        CheckLocationSkin();
        RegisterEvent<LocationEvents.OnLocationSkinUpdated>(_ => CheckLocationSkin());
    }

    void OnSkinSpawned(LocationSkinDefinition skin, SceneObject? spawned)
    {
        if (spawned == null) Log.Error($"No skin prefab for path '{Folder}{skin.AssetName}'. SkinId '{skin.Id}'");
        else if (skin.Id == _skinId) Replace(spawned);
        else Destroy(spawned);
    }

    void Replace(SceneObject? skin)
    {
        if (_currentSkin.Alive()) Destroy(_currentSkin);
        (_currentSkin, _plain.Active) = (skin, skin == null);
    }
}

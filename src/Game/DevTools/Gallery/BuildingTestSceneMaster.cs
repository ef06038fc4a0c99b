/*
 * Begin collects the prefab paths of the houses, makes a button for each and selects the first. A
 * click marks its button and requests the prefab on the parcel. The callback then replaces the
 * house on show and points the orbit camera at the new one.
 */
namespace Hollowmere.DevTools;

/// <summary>Shows any house of the city on its first parcel, as the game builds it, with its smoke and its animations, from all sides.</summary>
public sealed class BuildingTestSceneMaster : TestScene
{
    const int FirstParcel = 1;

    readonly List<TestSceneButtonBehaviour> _buttons = [];

    [Wire] SceneObject _loadingIndicator = null!;
    [Wire] UiRect _buildingList = null!;
    [Wire] TestSceneButtonBehaviour _selectionButtonPrefab = null!;
    [Wire] Color _activeColor = Color.White;

    List<string> _buildingAssets = [];
    MouseOrbitImproved _camera = null!;
    SceneObject? _instance;

    protected override void Begin()
    {
        _loadingIndicator.Active = false;
        _camera = AddOrbitCamera();
        // Houses that share a prefab get a single button.
        _buildingAssets =
        [
            .. Context.Definitions.Get<CityLoopBuildingDefinition>()!.Select(static house => house.GetPrefabAddressablesPath(level: 1))
                .Distinct().Order(StringComparer.Ordinal),
        ];
        FillBuildingUiList();
    }

    void FillBuildingUiList()
    {
        foreach (var (index, asset) in _buildingAssets.Index())
        {
            _buttons.Add(Context.Pool.Retrieve(_selectionButtonPrefab, _buildingList)!);
            // The index is the position in _buildingAssets, by which a click finds its path and
            // its button. The label is the last part of the path.
            _buttons[^1].Init(asset.Split('/')[^1], () => OnButtonClick(index), _activeColor, index);
        }
        OnButtonClick(0);
    }

    void OnButtonClick(int selectionIndex)
    {
        UpdateButtonVisuals(selectionIndex);
        InstantiateBuilding(_buildingAssets[selectionIndex]);
    }

    void UpdateButtonVisuals(int selectedIndex)
    {
        foreach (var button in _buttons) button.Select(button.Index == selectedIndex);
    }

    void InstantiateBuilding(string buildingAsset)
    {
        // Without an active city or this parcel, nothing is loaded and the current house stays.
        if (Context.City.ActiveBehaviour?.GetParcelTransform(FirstParcel) is { } parcel)
            Context.Assets.InstantiateAsset(buildingAsset, parcel, OnBuildingInstantiated);
    }

    void OnBuildingInstantiated(SceneObject? obj)
    {
        // A failed load keeps the previous house and camera target.
        if (obj == null) return;
        // The old house goes only once the new one is there, so the parcel is not empty during
        // loading.
        if (_instance.Alive()) Destroy(_instance);
        _instance = obj;
        obj.Get<CityBuildingBehaviour>()!.PlaySelected();
        _camera.SetTarget(obj.Transform);
    }
}

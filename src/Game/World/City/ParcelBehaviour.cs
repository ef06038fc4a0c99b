using Corvane.Common.AssetProvider;

namespace Hollowmere.World;

/// <summary>A plot for one building, which can be clicked.</summary>
public abstract class ParcelBehaviour : OrvelKestraBehavior<PresentationContext>, IPointerClick
{
    /// <summary>The template of what stands on the parcel while the building is loading.</summary>
    [Wire] public SceneObject? PlaceholderPrefab { get; private set; }

    IAssetInstanceHandle? _building;
    SceneObject? _placeholder;

    public void OnPointerClick(PointerEvent e)
    {
        if (Context.Input.IsWorldObjectSelectable(e)) OnParcelClick();
    }

    protected abstract void OnParcelClick();

    /// <summary>Loads a building, in place of an earlier one.</summary>
    protected void InitBuilding(string path)
    {
        ReleaseExistingBuilding();
        if (PlaceholderPrefab != null) _placeholder = Clone(PlaceholderPrefab, Transform);
        _building = Context.Assets.InstantiateAsset(path, Transform, OnBuildingInstantiated, shouldRetry: true);
    }

    /// <param name="instance">Null if the building could not be loaded.</param>
    protected virtual void OnBuildingInstantiated(SceneObject? instance) => ReleasePlaceholder();

    protected void ReleaseExistingBuilding()
    {
        ReleasePlaceholder();
        _building?.Release();
        _building = null;
    }

    void ReleasePlaceholder()
    {
        if (_placeholder.Alive()) Destroy(_placeholder);
    }
}

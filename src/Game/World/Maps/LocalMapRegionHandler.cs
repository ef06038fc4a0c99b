using Corvane.Common.AssetProvider;

namespace Hollowmere.World;

/// <summary>A region has been loaded, whether it is shown or not.</summary>
public readonly record struct OnRegionLoadedEvent(int RegionId) : IEvent;

/// <summary>Loads the world of one region, shows and hides it, and unloads it.</summary>
public sealed class LocalMapRegionHandler(PresentationContext context, RegionDefinition regionDefinition)
{
    IAssetInstanceHandle? _assetHandle;
    bool _isActive;

    /// <summary>The root of the region; null while it isn't loaded.</summary>
    public LocalMapRegionBehaviour? Behaviour { get; private set; }

    public bool IsLoaded() => Behaviour != null;

    /// <summary>Loads the region. If it is loaded already, or being loaded, the same handle is returned again.</summary>
    public IAssetInstanceHandle LoadAsync(Transform parent)
    {
        if (_assetHandle != null) return _assetHandle;
        Track(LoadStep.LoadRegionStarted);
        IAssetInstanceHandle? own = null;
        own = _assetHandle = context.Assets.LoadRegion(regionDefinition.AssetName, parent, loaded => OnLoadCompleted(own, loaded));
        return own;
    }

    /// <summary>Shows or hides the region. If it isn't loaded yet, this decides whether it is shown then.</summary>
    public void SetActive(bool value)
    {
        _isActive = value;
        if (value) context.Music.PlayForPlace(regionDefinition.MusicTrackId);
        if (Behaviour != null) Behaviour.Object.Active = value;
    }

    /// <summary>Unloads the region, or cancels loading it.</summary>
    public void Unload()
    {
        _assetHandle?.Release();
        (_assetHandle, Behaviour) = (null, null);
    }

    void OnLoadCompleted(IAssetInstanceHandle? from, SceneObject? loaded)
    {
        if (from != null && from != _assetHandle) return;
        Behaviour = loaded?.Get<LocalMapRegionBehaviour>();
        if (Behaviour == null)
        {
            if (loaded != null) Unload();
            return;
        }
        loaded!.Active = _isActive;
        Track(LoadStep.LoadRegionFinished);
        context.EventAggregator.TriggerAsync(new OnRegionLoadedEvent(regionDefinition.Id));
    }

    void Track(LoadStep step) => context.EventTracking.SendLoadTimeEvent(LoadAction.LoadRegion, step, $"{regionDefinition.Id}");
}

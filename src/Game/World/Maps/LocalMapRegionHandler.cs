using Corvane.Common.AssetProvider;

namespace Hollowmere.World;

/// <summary>A region has come into the world, shown or not.</summary>
public readonly record struct OnRegionLoadedEvent(int RegionId) : IEvent;

/// <summary>Brings the world of one region, shows and hides it, and takes it away.</summary>
public sealed class LocalMapRegionHandler(PresentationContext context, RegionDefinition regionDefinition)
{
    IAssetInstanceHandle? _assetHandle;
    bool _isActive;

    /// <summary>None while the region is not there.</summary>
    public LocalMapRegionBehaviour? Behaviour { get; private set; }

    public bool IsLoaded() => Behaviour != null;

    /// <summary>The handle of the load that runs or has run; a region is never loaded twice.</summary>
    public IAssetInstanceHandle LoadAsync(Transform parent)
    {
        if (_assetHandle != null) return _assetHandle;
        Track(LoadStep.LoadRegionStarted);
        IAssetInstanceHandle? own = null;
        own = _assetHandle = context.Assets.LoadRegion(regionDefinition.AssetName, parent, loaded => OnLoadCompleted(own, loaded));
        return own;
    }

    /// <summary>Also before the region is there: it then comes as it is wanted.</summary>
    public void SetActive(bool value)
    {
        _isActive = value;
        if (value) context.Music.PlayForPlace(regionDefinition.MusicTrackId);
        if (Behaviour != null) Behaviour.Object.Active = value;
    }

    /// <summary>A load that still runs ends with it.</summary>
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

/*
 * Releases downloaded sprites of hidden images and loads them again when the images are shown.
 * Watch ties an image to its ManagedImage component before the download is requested.
 * CheckManagedImages then unloads recently disabled images, and enabling one queues it through
 * AddToReload for the next tick.
 */
namespace Hollowmere.Presentation;

/// <summary>Watches an image whose downloaded sprite may be unloaded while the image can't be seen.</summary>
public sealed class ManagedImage : Behaviour
{
    AssetManager? _assetManager;
    Image _image = null!;
    string _spriteId = "";
    bool _setNativeSize;

    /// <summary>Whether the sprite was unloaded, so that it has to be loaded again.</summary>
    public bool ShouldLoadOnEnable { get; private set; }
    public bool IsEnabled { get; private set; }

    /// <summary>In real seconds.</summary>
    public double DisabledAt { get; private set; }

    public void Init(AssetManager assetManager, Image image) => (_assetManager, _image) = (assetManager, image);

    /// <summary>
    /// Cancels a pending reload, since the caller sets the sprite itself. Show passes an empty id,
    /// so that WhenEnabled won't queue a download over a local sprite.
    /// </summary>
    public void SetSpriteId(string spriteId, bool setNativeSize) =>
        (_spriteId, _setNativeSize, ShouldLoadOnEnable) = (spriteId, setNativeSize, false);

    public void LoadSprite()
    {
        // For a downloaded sprite this leads back to Watch, whose SetSpriteId clears the flag, so
        // an image queued twice is loaded once.
        if (ShouldLoadOnEnable) _assetManager?.LoadSprite(_image, _spriteId, _setNativeSize);
    }

    public void UnloadSprite()
    {
        ShouldLoadOnEnable = true;
        _assetManager?.AssetProvider.UnloadSprite(_image);
    }

    protected override void WhenEnabled()
    {
        IsEnabled = true;
        if (_spriteId != "") _assetManager?.AddToReload(this);
    }

    protected override void WhenDisabled() => (IsEnabled, DisabledAt) = (false, Clock.Real);

    protected override void WhenDestroyed() => UnloadSprite();
}

public sealed partial class AssetManager
{
    const double CheckInterval = 1, UnloadWithin = 5;

    readonly Dictionary<Image, ManagedImage> _managedImages = [];
    readonly List<ManagedImage> _reloadImages = [];

    public void AddToReload(ManagedImage managedImage)
    {
        _reloadImages.Add(managedImage);
        ScheduleOnNextTick(ReloadImages);
    }

    public void ReloadImages()
    {
        foreach (var managed in _reloadImages) managed.LoadSprite();
        _reloadImages.Clear();
    }

    public void CheckManagedImages()
    {
        double now = Clock.Real;
        foreach (var (image, managed) in _managedImages)
        {
            // Dictionary permits removal during foreach, but not adding. An image disabled at 10.0
            // is unloaded by the checks before 15.0; a repeat finds no handle to release.
            if (!managed.Alive() || !managed.Enabled) _managedImages.Remove(image);
            else if (!managed.IsEnabled && now < managed.DisabledAt + UnloadWithin) managed.UnloadSprite();
        }
    }

    void Watch(Image image, string spriteId, bool setNativeSize)
    {
        // Only images that carry the component are watched.
        if (image.Get<ManagedImage>() is not { } managed) return;
        managed.Init(this, image);
        managed.SetSpriteId(spriteId, setNativeSize);
        if (_managedImages.Count == 0) Schedule(CheckManagedImages, CheckInterval, CheckInterval);
        _managedImages[image] = managed;
    }
}

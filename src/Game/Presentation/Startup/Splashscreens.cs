namespace Hollowmere.Presentation;

/// <summary>A splash screen as it is stored for the next start, when the definitions are not loaded yet.</summary>
public sealed record SplashscreenData(int DefinitionId, string SpriteId, DateTime AvailableTo, int LevelFrom)
{
    public const string Key = "active_splashscreens";

    public bool IsValid => DefinitionId > 0 && !string.IsNullOrEmpty(SpriteId);
}

/// <summary>
/// Stores the splash screens that may be shown at the next start. A picture that came with new content is downloaded first.
/// </summary>
public sealed class SplashscreenPresenter : ManagerBase
{
    readonly List<SplashscreenData> _active = [];

    public override void Init()
    {
        foreach (var row in Context.Definitions.Get<SplashscreenDefinition>() ?? [])
        {
            if (!row.IsAvailable(Context.ServerTime)) continue;
            var splash = new SplashscreenData(row.Id, row.SpriteId, row.AvailableTo, row.LevelFrom);
            if (Assets.IsOffered(row.SpriteId)) StoreWhenLoaded(splash);
            else _active.Add(splash);
        }
        Store();
    }

    void StoreWhenLoaded(SplashscreenData splash) => Context.Assets.LoadAsset<Sprite>(splash.SpriteId, handle =>
    {
        if (handle.IsLoaded)
        {
            _active.Add(splash);
            Store();
        }
        handle.Release();
    });

    void Store()
    {
        if (JsonUtils.TrySerialize(_active, out string json)) Preferences.Set(SplashscreenData.Key, json);
    }
}

/// <summary>
/// Shows, over the usual picture, the first stored splash screen that is still valid and whose level the player has reached.
/// </summary>
public sealed class SplashscreenLoader : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _splashscreenImage = null!;

    protected override void WhenCreated()
    {
        int level = Preferences.Get(PlayerPresenter.PlayerLevel, 0);
        var splash = Noted().Find(one => one.IsValid && one.AvailableTo > Context.ServerTime && one.LevelFrom <= level);
        _splashscreenImage.SetActive(splash != null);
        if (splash != null) Context.Assets.LoadSprite(_splashscreenImage, splash.SpriteId);
    }

    static List<SplashscreenData> Noted() =>
        Preferences.Get(SplashscreenData.Key, "") is { Length: > 0 } json
            && JsonUtils.TryDeserialize(json, out List<SplashscreenData>? noted)
            ? noted ?? []
            : [];
}

namespace Hollowmere.Presentation;

/// <summary>A splash screen as it is stored for the next start, when the definitions are not loaded yet.</summary>
public sealed record SplashscreenData(int DefinitionId, string SpriteId, DateTime AvailableTo, int LevelFrom)
{
    public const string Key = "active_splashscreens";

    public bool IsValid => DefinitionId > 0 && !string.IsNullOrEmpty(SpriteId);
}

/// <summary>Stores the splash screens that may be shown at the next start.</summary>
public sealed class SplashscreenPresenter : ManagerBase
{
    public override void Init()
    {
        var active = from row in Context.Definitions.Get<SplashscreenDefinition>() ?? []
                     where row.IsAvailable(Context.ServerTime)
                     select new SplashscreenData(row.Id, row.SpriteId, row.AvailableTo, row.LevelFrom);
        if (JsonUtils.TrySerialize(active.ToList(), out string json)) Preferences.Set(SplashscreenData.Key, json);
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

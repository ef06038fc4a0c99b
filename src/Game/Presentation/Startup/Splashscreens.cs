using Hollowmere.Models;
using Utils;

namespace Hollowmere.Presentation;

/// <summary>A picture for the start, which knows nothing of tables yet.</summary>
public sealed record SplashscreenData(int DefinitionId, string SpriteId, DateTime AvailableTo, int LevelFrom)
{
    public const string Key = "active_splashscreens";
}

/// <summary>Notes for the next start which pictures may greet the player then.</summary>
public sealed class SplashscreenPresenter : ManagerBase
{
    public override void Init() => Preferences.Set(SplashscreenData.Key, JsonUtils.Serialize(
        from row in Context.Definitions.Get<SplashscreenDefinition>() ?? []
        where row.IsAvailable(Context.ServerTime)
        select new SplashscreenData(row.Id, row.SpriteId, row.AvailableTo, row.LevelFrom)));
}

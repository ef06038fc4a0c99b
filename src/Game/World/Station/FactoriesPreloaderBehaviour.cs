namespace Hollowmere.World;

/// <summary>Downloads the buildings of factories a few levels before the player can have them, unless they come with the game.</summary>
public sealed class FactoriesPreloaderBehaviour : RefreshingView
{
    [Wire] public int LevelThreshold { get; private set; } = 5;

    public void ExecutePreload()
    {
        int level = Context.GetModel<IPlayerModel>().Level, last = level + LevelThreshold;
        foreach (var factory in Context.Definitions.Get<FactoryDefinition>(one => one.LevelFrom > level && one.LevelFrom <= last)!)
            Context.Assets.PreloadAsset(factory.GetPrefabPath());
    }

    protected override void WhenCreated() => RefreshOn<PlayerEvents.OnPlayerLeveledUp>();
    protected override void Refresh() => ExecutePreload();
}

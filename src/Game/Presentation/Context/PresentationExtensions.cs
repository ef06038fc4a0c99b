namespace Hollowmere.Presentation;

/// <summary>Helper methods that many views need.</summary>
public static class PresentationExtensions
{
    /// <summary>Translates a key. A text that begins with "$" is returned as it is, without the "$".</summary>
    public static string? ParseOrTranslate(this PresentationContext context, string? text) => text switch
    {
        null or "" => text,
        ['$', _, ..] => text[1..],
        _ => context.Localization.Translate(text),
    };

    public static void ShowTooltip(this PresentationContext context, Vector3 position, string header, string description) =>
        context.GetManager<TooltipManager>()!.Show(position, header, description);

    public static void HideTooltip(this PresentationContext context) => context.GetManager<TooltipManager>()!.Hide();

    public static bool HasFeature(this PresentationContext context, string featureId) => context.HasFeature(featureId, out _);

    /// <summary>Whether the player has the feature and its level.</summary>
    public static bool HasFeature(this PresentationContext context, string featureId, out int levelFrom) =>
        context.GetModel<IGameFeatureModel>().HasFeature(featureId, out levelFrom, out _)
        && context.GetModel<IPlayerModel>().Level >= levelFrom;

    /// <summary>
    /// Whether the player has the feature, and its building at the station is built. At the older station, it comes with the level.
    /// </summary>
    public static bool HasBuilding(this PresentationContext context, string featureId, int questId) => context.HasFeature(featureId)
        && (!context.Definitions.IsStationReworked() || context.GetModel<IRegionModel>().IsBuilt(questId));

    public static bool HasSkipAd(this PresentationContext context) =>
        context.GetModel<IBoostModel>().IsBoosted(BoostCategory.SkipAd, 0, context.ServerTime);

    /// <summary>
    /// Whether the player can double a reward: by watching a video, or at once if they have the boost that skips adverts.
    /// </summary>
    public static bool CanDouble(this PresentationContext context) => context.HasSkipAd() || context.Ads.ShowsVideos;

    /// <summary>
    /// Returns a reward without the experience that the player can't receive any more: at the end of the last level that is all of it.
    /// </summary>
    public static Reward WithoutLostXp(this PresentationContext context, Reward reward) =>
        new(reward.ClampXp(context.GetModel<IJobModel>().GetMaxJobXp())
            .Where(static item => item is not { Id: ItemCategory.Article, Value: Articles.Xp, Amount: < 1 }));

    public static bool InStationReworkTutorial(this PresentationContext context) => context.Definitions.IsStationReworked()
        && !context.GetModel<IUnlockedContentModel>()
            .IsClaimed(context.Definitions.GetSetting("station", GameSettingKey.TutorialEndUnlock), out _);
}

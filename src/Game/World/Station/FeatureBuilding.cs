namespace Hollowmere.World;

/// <summary>A building that opens a feature of the game once the player has unlocked it. Before that, it can show a teaser.</summary>
public abstract class FeatureBuilding : RegionBuilding
{
    [Wire] string _featureId = "";

    /// <summary>Whether the teaser is only shown when the building has been built.</summary>
    [Wire] bool _displayTeaserAfterConstruction;

    /// <summary>Whether <see cref="CreateMarker"/> is called: by default, once the building is unlocked.</summary>
    protected virtual bool HasMarker => IsUnlocked();

    IGameFeatureModel Features => Context.GetModel<IGameFeatureModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    /// <summary>Tells from which level on a feature is there and, unless the settings turn such teasers off, what it will bring.</summary>
    internal static void Tease(PresentationContext context, int definitionId, int levelFrom)
    {
        if (HasTeasers(context) && context.Definitions.Find<GameFeatureDefinition>(definitionId) is { } feature)
            context.Popups.Open(new FeatureTeaserParameters(feature, levelFrom));
        else context.ShowLockedUntil(levelFrom);
    }

    internal static bool HasTeasers(PresentationContext context) =>
        context.Definitions.GetSetting("game", GameSettingKey.FeatureTeaser) == 1;

    protected abstract void OnClick();

    /// <summary>Shows the marker over the building. By default, there is none.</summary>
    protected virtual void CreateMarker(Transform markerLocation) => Context.Markers.Remove(markerLocation);

    protected override bool IsUnlocked() => Features.Has(_featureId, Level) && base.IsUnlocked();

    /// <summary>Opens the feature. Until the building has been built, a click leads to the job that builds it.</summary>
    protected override void OnBuildingClicked()
    {
        if (Features.HasFeature(_featureId, out int levelFrom, out int definitionId) && Level < levelFrom) Tease(Context, definitionId, levelFrom);
        else if (IsUnlocked()) OnClick();
        else Location.OpenLocation();
    }

    protected override void OnEnabled()
    {
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => HandleMarker());
        HandleMarker();
    }

    protected override void OnRegionQuest() => HandleMarker();

    protected void HandleMarker()
    {
        if (ShowTeaser(out int levelFrom)) Context.Markers.Create<LockedMarker>(MarkerLocation)?.Init(levelFrom, OnBuildingClick);
        else if (HasMarker) CreateMarker(MarkerLocation);
        else Context.Markers.Remove(MarkerLocation);
    }

    bool ShowTeaser(out int levelFrom) =>
        Features.HasFeature(_featureId, out levelFrom, out _) && Features.HasTeaser(_featureId, Level) && Level < levelFrom
        && HasTeasers(Context)
        && !(_displayTeaserAfterConstruction && Quest?.IsClaimed != true);
}

using Definitions;
using Hollowmere.Models.Features;
using Hollowmere.Models.Player;

namespace Hollowmere.World;

/// <summary>A building that opens a feature of the game once the player may have it. Before that it can tell of it.</summary>
public abstract class FeatureBuilding : RegionBuilding
{
    [Wire] string _featureId = "";

    /// <summary>It tells nothing until it is built.</summary>
    [Wire] bool _displayTeaserAfterConstruction;

    /// <summary>Where its marker stands.</summary>
    [Wire]
    public Transform? MarkerLocation { get; private set; }

    IGameFeatureModel Features => Context.GetModel<IGameFeatureModel>();
    int Level => Context.GetModel<IPlayerModel>().Level;

    protected Transform Marker => MarkerLocation ?? Transform;

    protected virtual void CreateMarker(Transform markerLocation) { }

    protected override bool IsUnlocked() => Features.Has(_featureId, Level) && base.IsUnlocked();

    protected override void BuildingClickAction()
    {
        if (ShowsTeaser(out int levelFrom)) Context.ShowLockedUntil(levelFrom);
        else base.BuildingClickAction();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
        HandleMarker();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        UnregisterEvent<PlayerEvents.OnPlayerLeveledUp>(OnPlayerLeveledUp);
        Context.Markers.Remove(Marker);
    }

    protected override void OnRegionQuest() => HandleMarker();

    protected void HandleMarker()
    {
        Context.Markers.Remove(Marker);
        if (!ShowsTeaser(out _) && IsUnlocked()) CreateMarker(Marker);
    }

    bool ShowsTeaser(out int levelFrom) =>
        Features.HasFeature(_featureId, out levelFrom, out _) && Features.HasTeaser(_featureId, Level) && Level < levelFrom
        && Context.Definitions.GetSetting("game", "feature_teaser_enabled") == 1
        && !(_displayTeaserAfterConstruction && Quest?.IsClaimed != true);

    void OnPlayerLeveledUp(PlayerEvents.OnPlayerLeveledUp e) => HandleMarker();
}

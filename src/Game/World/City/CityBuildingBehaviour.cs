using static Hollowmere.World.CityBuildingAnimations;

namespace Hollowmere.World;

/// <summary>A building on a parcel, or the preview ("ghost") of one, which has no data and can't be clicked.</summary>
public sealed class CityBuildingBehaviour : BuildingBaseBehaviour
{
    const float PlotWidth = 13, AboveRoof = 1;

    [Wire] CityBuildingAnimationsBehaviour _animations = null!;
    [Wire] Model _house = null!;
    [Wire] Transform _top = null!;
    [Wire] SceneObject _arrow = null!;

    /// <summary>The event to raise when the current animation has ended; null if none is playing.</summary>
    IEvent? _finished;

    public IBuildingData? CityBuildingData { get; private set; }
    public bool IsPlayingAnyAnimation => _finished != null;

    public void Init(IBuildingData cityBuildingData)
    {
        CityBuildingData = cityBuildingData;
        UpdateMarkerVisibility();
    }

    /// <summary>Lets the building hover over its parcel as a preview, until the player decides.</summary>
    public void InitAsGhost()
    {
        GetInChildren<Collider>()!.Enabled = false;
        _arrow.Active = true;
        _animations.Hover();
    }

    /// <summary>
    /// Drops the preview onto its parcel, since the player has bought the building. Its data follow with <see cref="InitDropped"/>.
    /// </summary>
    public void Drop()
    {
        _arrow.Active = false;
        PlayCreated();
    }

    /// <summary>Turns the dropped preview into a building.</summary>
    public void InitDropped(IBuildingData cityBuildingData)
    {
        GetInChildren<Collider>()!.Enabled = true;
        Init(cityBuildingData);
    }

    /// <summary>Shows in a marker what the next upgrade waits for.</summary>
    public void UpdateMarkerVisibility()
    {
        if (CityBuildingData is { UpgradeTask: not null } data)
            Context.Markers.Create<CityBuildingMarker2019>(_top)?.Init(data, BuildingClickAction);
        else Context.Markers.Remove(_top);
    }

    public void PlaySelected() => Play(CityBuildingAnimation.Select, new SelectAnimationFinishedEvent(this));
    public void PlayCreated() => Build(CityBuildingAnimation.Create, new CreateAnimationFinishedEvent(this));
    public void PlayUpgraded() => Build(CityBuildingAnimation.Upgrade, new UpgradeAnimationFinishedEvent(this));
    public void PlayLeveledUp() => Build(CityBuildingAnimation.LevelUp, new LevelUpAnimationFinishedEvent(this));
    public void PlayToStash() => Play(CityBuildingAnimation.ToStash, new ToStashAnimationFinishedEvent(this));

    /// <summary>Hops to another pose in the world.</summary>
    public void PlayRotateMove(Vector3 newPosition, Quaternion newRotation)
    {
        Play(CityBuildingAnimation.Rotate, new RotateAnimationFinishedEvent(this));
        _animations.ProceduralAnimation.Play(newPosition, newRotation);
    }

    /// <summary>Scales wide houses down, so that they fit between their neighbours.</summary>
    protected override void WhenCreated()
    {
        var size = _house.Mesh!.Bounds.Size;
        float scale = MathF.Min(1, PlotWidth / MathF.Max(size.X, size.Z));
        (_house.Transform.LocalScale, _top.LocalPosition) = (new(scale), new(0, size.Y * scale + AboveRoof, 0));
        _animations.Finished += OnFinished;
        RegisterEvent<CityModelEvents.OnBuildingUpgradeTaskChanged>(OnUpgradeTaskChanged);
        RegisterEvent<CityModelEvents.OnBuildingUpgraded>(OnUpgraded);
    }

    protected override bool IsInteractionPossible() => !IsPlayingAnyAnimation;

    protected override void BuildingClickAction()
    {
        if (CityBuildingData is { } data && Context.City.TryOpenBuildingPanelForExistingBuilding(Transform, data.InstanceId))
            UpdateMarkerVisibility();
    }

    void OnUpgradeTaskChanged(CityModelEvents.OnBuildingUpgradeTaskChanged e) => UpdateMarkerOf(e.BuildingInstanceId);
    void OnUpgraded(CityModelEvents.OnBuildingUpgraded e) => UpdateMarkerOf(e.BuildingInstanceId);

    void UpdateMarkerOf(int instanceId)
    {
        if (instanceId == CityBuildingData?.InstanceId) UpdateMarkerVisibility();
    }

    void Build(CityBuildingAnimation animation, IEvent finished)
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.build_building);
        Play(animation, finished);
    }

    void Play(CityBuildingAnimation animation, IEvent finished)
    {
        _finished = finished;
        _animations.Play(animation);
    }

    void OnFinished()
    {
        if (_finished is not { } finished) return;
        _finished = null;
        TriggerEvent(finished);
    }
}

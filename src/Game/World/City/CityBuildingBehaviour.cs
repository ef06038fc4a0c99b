using System.Numerics;
using Hollowmere.Models.City;

namespace Hollowmere.World;

/// <summary>A building on a parcel, or the preview of one, which has no data and takes no taps.</summary>
public sealed class CityBuildingBehaviour : BuildingBaseBehaviour
{
    const float MoveTime = 0.8f, MoveHeight = 5, PlotWidth = 13, ArrowDistance = 1;

    [Wire] MotionGraph _motions = null!;
    [Wire] Model _house = null!, _arrow = null!;

    IEvent? _finished;

    public IBuildingData? CityBuildingData { get; private set; }
    public bool IsPlayingAnyAnimation => _finished != null;

    public void Init(IBuildingData data) => CityBuildingData = data;

    /// <summary>It hangs over its parcel until the player decides.</summary>
    public void InitAsPreview()
    {
        GetInChildren<Collider>()!.Enabled = false;
        _arrow.Object.Active = true;
        _arrow.Transform.LocalPosition = new(0, _house.Mesh!.Bounds.Size.Y * _house.Transform.LocalScale.Y + ArrowDistance, 0);
        _motions.Send("Hover");
    }

    public void PlaySelected() => Play("Select", new CityBuildingAnimations.SelectAnimationFinishedEvent(this));
    public void PlayCreated() => Build("Create", new CityBuildingAnimations.CreateAnimationFinishedEvent(this));
    public void PlayUpgraded() => Build("Upgrade", new CityBuildingAnimations.UpgradeAnimationFinishedEvent(this));
    public void PlayLeveledUp() => Build("LevelUp", new CityBuildingAnimations.LevelUpAnimationFinishedEvent(this));

    /// <summary>It is gone when it has shrunk.</summary>
    public void PlayToStash()
    {
        Play("ToStash", new CityBuildingAnimations.ToStashAnimationFinishedEvent(this));
        _motions.Listen("OnFinished", () => Destroy(Object), once: true);
    }

    /// <summary>Hops to another pose in the world.</summary>
    public void PlayRotateMove(Vector3 position, Quaternion rotation)
    {
        var (from, turned) = (Transform.Position, Transform.Rotation);
        _finished = new CityBuildingAnimations.RotateAnimationFinishedEvent(this);
        Tween.Value(0, 1, MoveTime, way =>
        {
            float height = 4 * way * (1 - way) * MoveHeight;
            Transform.Position = Vector3.Lerp(from, position, way) + new Vector3(0, height, 0);
            Transform.Rotation = Quaternion.Slerp(turned, rotation, way);
        }).Ease(Ease.QuadInOut).Done(OnFinished).On(this);
    }

    /// <summary>Wide houses are made to fit between their neighbours.</summary>
    protected override void WhenCreated()
    {
        var size = _house.Mesh!.Bounds.Size;
        _house.Transform.LocalScale = new(MathF.Min(1, PlotWidth / MathF.Max(size.X, size.Z)));
        _motions.Listen("OnFinished", OnFinished);
    }

    protected override bool IsInteractionPossible() => !IsPlayingAnyAnimation;

    protected override void BuildingClickAction()
    {
        if (CityBuildingData is { } data) Context.City.TryOpenBuildingPanelForExistingBuilding(Transform, data.InstanceId);
    }

    void Build(string motion, IEvent finished)
    {
        Context.Sounds.PlayAudioClip(GenericAudioClip.build_building);
        Play(motion, finished);
    }

    void Play(string motion, IEvent finished)
    {
        _motions.Stop();
        _finished = finished;
        _motions.Send(motion);
    }

    void OnFinished()
    {
        var finished = _finished!;
        _finished = null;
        TriggerEvent(finished);
    }
}

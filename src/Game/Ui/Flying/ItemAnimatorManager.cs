using MathUtils = Corvane.MathUtils;

namespace Hollowmere.Presentation;

/// <summary>
/// Lets what the player wins fly to where it is counted, and what they spend to where it is needed. The models have already changed by
/// then: the counters keep their old numbers until the items land.
/// </summary>
public sealed class ItemAnimatorManager : ManagerBase<ItemAnimatorManagerBehaviour>, IUninterruptible
{
    const string LogTag = "ItemAnimation";
    const double SoundPause = 0.25;

    /// <summary>How long counters and bars take to show what has landed, in seconds.</summary>
    const double CountingTime = 0.6;

    readonly List<AnimationTarget> _animationTargets = [];
    bool _soundIsPlaying;
    double _countedAt;

    public float DefaultDuration => ActiveBehaviour?.DefaultDuration ?? 0;

    /// <summary>Whether the player has yet to see a reward arrive. Until then, no popup opens by itself.</summary>
    public bool IsUnderWay => Clock.Now < _countedAt;

    /// <summary>Announces a reward that sets off after some seconds, so that no popup opens before the player has seen it arrive.</summary>
    public void Expect(double delay = 0) => _countedAt = Math.Max(_countedAt, Clock.Now + delay + DefaultDuration + CountingTime);

    public void RegisterAnimationTarget(AnimationTarget target)
    {
        if (!_animationTargets.Contains(target)) _animationTargets.Add(target);
        ActiveBehaviour?.FindTargets();
    }

    public void UnregisterAnimationTarget(AnimationTarget target)
    {
        _animationTargets.Remove(target);
        ActiveBehaviour?.FindTargets();
    }

    /// <summary>Lets an item fly to its counter, from the control that the player used last.</summary>
    public void AnimateCollect(Item item, float startDelay = 0) =>
        AnimateCollect(item, MathUtils.TryGetSelectedObjectPosition(), startDelay);

    /// <summary>
    /// Lets an item fly to its counter. What is won while the player leaves a place sets off when the next one becomes visible, with the
    /// counters that the player sees there.
    /// </summary>
    /// <param name="item">The item that flies; nothing happens without an amount.</param>
    /// <param name="sourcePosition">Where the flight begins, in window pixels.</param>
    /// <param name="startDelay">In seconds, see <see cref="ItemAnimationData"/>.</param>
    /// <param name="showCount">Whether the amount is written beside it.</param>
    /// <param name="target">Null for the one that takes the item.</param>
    /// <param name="duration">In seconds; 0 for the usual one.</param>
    public void AnimateCollect(
        Item item, Vector3 sourcePosition, float startDelay = 0, bool showCount = true, AnimationTarget? target = null, float duration = 0)
    {
        if (item.Amount < 1) return;
        if (target == null && Context.Screens is { HasScreens: true, IsCurtainDown: true })
        {
            ScheduleOnNextTick(() => AnimateCollect(item, sourcePosition, startDelay, showCount, target, duration));
            return;
        }
        PlayCollectSound(item.Value);
        _countedAt = Math.Max(_countedAt, Clock.Now + startDelay + (duration > 0 ? duration : DefaultDuration) + CountingTime);
        if ((target ?? GetTarget(item)) is { } landing)
            ActiveBehaviour?.AnimateCollect(new(item, sourcePosition, landing, startDelay, showCount, duration));
    }

    /// <summary>Lets an item fly from its counter to where it is used.</summary>
    public void AnimateSpend(Item item, AnimationTarget target, float startDelay = 0, bool showCount = true, float duration = 0)
    {
        if (item.Amount < 1) return;
        PlayCollectSound(item.Value);
        if (GetTarget(item)?.GetTransform().Position is { } source)
            ActiveBehaviour?.AnimateCollect(new(item, source, target, startDelay, showCount, duration));
    }

    /// <summary>Ends all flights to a target that leaves the screen. The items count as landed.</summary>
    public void EndFlights(AnimationTarget target) => ActiveBehaviour?.EndFlights(target);

    public void ShowWarehouseFullWarning()
    {
        if (FindGenericTarget() is not { } target) return;
        ActiveBehaviour?.ShowWarehouseFullWarning(target.GetTransform().Position);
        Context.Sounds.PlayAudioClip(GenericAudioClip.warehouse_full);
    }

    public AnimationTarget? GetTarget(Item item)
    {
        var target = Highest(_animationTargets.Where(one => one.IsHandled(item) && one.IsActive(item))) ?? FindGenericTarget();
        if (target == null) Log.Warning($"No target found for article {item.Value}", LogTag);
        return target;
    }

    AnimationTarget? FindGenericTarget() => Highest(_animationTargets.Where(static one => one.IsGeneric()));

    /// <summary>Returns the target with the highest priority, and of equal ones the first.</summary>
    static AnimationTarget? Highest(IEnumerable<AnimationTarget> targets) => targets.MaxBy(static one => one.Priority);

    /// <summary>Plays one sound for all items that are won together.</summary>
    void PlayCollectSound(int articleId)
    {
        if (_soundIsPlaying) return;
        _soundIsPlaying = true;
        ScheduleOnce(() => _soundIsPlaying = false, SoundPause);
        Context.Sounds.PlayAudioClip(articleId switch
        {
            Articles.Gold => GenericAudioClip.collect_gold,
            Articles.Gems => GenericAudioClip.gems,
            _ => GenericAudioClip.collect_article_generic,
        });
    }
}

public sealed partial class PresentationContext
{
    public ItemAnimatorManager ItemAnimator => GetManager<ItemAnimatorManager>()!;
}

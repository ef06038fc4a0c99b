using MathUtils = Corvane.MathUtils;

namespace Hollowmere.Presentation;

/// <summary>
/// Lets what the player wins fly to where it is counted, and what he spends to where it is needed. The models have changed
/// already: counters wait with their numbers until it lands.
/// </summary>
public sealed class ItemAnimatorManager : ManagerBase<ItemAnimatorManagerBehaviour>, IUninterruptible
{
    const string LogTag = "ItemAnimation";
    const double SoundPause = 0.25;

    /// <summary>For counters and bars to show what has landed, in seconds.</summary>
    const double CountingTime = 0.6;

    readonly List<AnimationTarget> _animationTargets = [];
    bool _soundIsPlaying;
    double _countedAt;

    public float DefaultDuration => ActiveBehaviour?.DefaultDuration ?? 0;

    /// <summary>No popup comes by itself before the player has seen his reward arrive.</summary>
    public bool IsUnderWay => Clock.Now < _countedAt;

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

    /// <summary>From the control that the player used last.</summary>
    public void AnimateCollect(Item item, float startDelay = 0) =>
        AnimateCollect(item, MathUtils.TryGetSelectedObjectPosition(), startDelay);

    /// <summary>What is won as the player leaves a place sets off when the curtain lifts from the next one, whose counters he sees.</summary>
    /// <param name="item">What flies; nothing without an amount.</param>
    /// <param name="sourcePosition">In window pixels.</param>
    /// <param name="startDelay">In seconds, see <see cref="ItemAnimationData"/>.</param>
    /// <param name="showCount">Whether the amount is written beside it.</param>
    /// <param name="target">None for the fitting one.</param>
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

    /// <summary>From its counter to where it is used.</summary>
    public void AnimateSpend(Item item, AnimationTarget target, float startDelay = 0, bool showCount = true, float duration = 0)
    {
        if (item.Amount < 1) return;
        PlayCollectSound(item.Value);
        if (GetTarget(item)?.GetTransform().Position is { } source)
            ActiveBehaviour?.AnimateCollect(new(item, source, target, startDelay, showCount, duration));
    }

    /// <summary>What is on its way there counts as landed: the place goes from the screen.</summary>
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

    /// <summary>Of equal ones the first.</summary>
    static AnimationTarget? Highest(IEnumerable<AnimationTarget> targets) => targets.MaxBy(static one => one.Priority);

    /// <summary>One for all that is won together.</summary>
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

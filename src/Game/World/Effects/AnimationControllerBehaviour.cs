namespace Hollowmere.World;

/// <summary>Plays clips of several objects, each at its time in a sequence. The speed of them all can change meanwhile.</summary>
public sealed class AnimationControllerBehaviour : Behaviour
{
    /// <summary>One clip of the sequence.</summary>
    [Wire]
    public sealed class AnimationEvent
    {
        bool _isWaiting;

        public ClipPlayer AnimComponent { get; private set; } = null!;
        public Motion AnimClip { get; private set; } = null!;

        /// <summary>Seconds after the start of the sequence, at normal speed.</summary>
        public float SequenceStartTime { get; private set; }

        /// <summary>Whether the object has the pose from the beginning of this clip until the sequence reaches the clip.</summary>
        public bool IsStartPoint { get; private set; }

        public bool IsPlaying => _isWaiting || AnimComponent.IsPlaying(AnimClip.Name);

        public void Reset()
        {
            _isWaiting = false;
            if (!IsStartPoint) return;
            AnimComponent.Stop();
            AnimComponent.Sample(AnimClip);
        }

        public void OnSpeedMultiplierChanged(float speed) => State.Speed = speed;

        public IEnumerator<Wait> PlayDelayedBySequenceStartTime(AnimationControllerBehaviour controller)
        {
            _isWaiting = true;
            yield return controller.WaitForSecondsScaled(SequenceStartTime);
            _isWaiting = false;
            AnimComponent.Stop();
            State.Speed = controller.SpeedMultiplier;
            AnimComponent.Play(AnimClip.Name);
        }

        ClipState State => AnimComponent[AnimClip.Name] ?? AnimComponent.Add(AnimClip, AnimClip.Name);
    }

    readonly List<Routine> _routines = [];

    [Wire] public float SpeedMultiplier { get; private set; } = 1;

    /// <summary>The length of the last clip in seconds, at normal speed.</summary>
    [Wire] public float DelayAfterLastAnimation { get; private set; }
    [Wire] public List<AnimationEvent> AnimationEvents { get; private set; } = [];

    public bool IsPlaying => AnimationEvents.Exists(static one => one.IsPlaying);

    /// <summary>How long the whole sequence takes at the current speed, in seconds.</summary>
    public float LongestAnimationDelay =>
        (AnimationEvents.Max(static one => one.SequenceStartTime) + DelayAfterLastAnimation) / SpeedMultiplier;

    public void Play()
    {
        Stop();
        foreach (var one in AnimationEvents) _routines.Add(Run(one.PlayDelayedBySequenceStartTime(this)));
    }

    /// <summary>Ends the sequence and poses its objects as before it.</summary>
    public void Stop()
    {
        foreach (var routine in _routines) routine.Stop();
        _routines.Clear();
        foreach (var one in AnimationEvents) one.Reset();
    }

    public void SetSpeedMultiplier(float speedMultiplier)
    {
        SpeedMultiplier = speedMultiplier;
        foreach (var one in AnimationEvents) one.OnSpeedMultiplierChanged(speedMultiplier);
    }

    /// <summary>Waits for a time at normal speed. If the speed changes meanwhile, the wait ends earlier or later.</summary>
    Wait WaitForSecondsScaled(float seconds)
    {
        double start = Clock.Now;
        return Wait.Until(() => Clock.Now > start + seconds / SpeedMultiplier);
    }
}

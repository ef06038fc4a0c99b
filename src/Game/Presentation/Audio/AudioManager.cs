namespace Hollowmere.Presentation;

/// <summary>Lets its half of what is heard speak when the player wants it and no advert is on the screen.</summary>
public abstract class AudioManager<TBehaviour> : ManagerBase<TBehaviour> where TBehaviour : class
{
    bool _enabled, _videoRewardMute;

    /// <summary>The player's wish; asked for, whether it can be heard now.</summary>
    public bool Enabled
    {
        get => IsHeard;
        set
        {
            _enabled = value;
            UpdateBehaviour();
        }
    }

    /// <summary>Does nothing, and is false, without a behaviour.</summary>
    protected abstract bool IsHeard { get; set; }

    /// <summary>While an advert is on the screen.</summary>
    public void SetAdOverlayMute(bool value)
    {
        _videoRewardMute = value;
        UpdateBehaviour();
    }

    public override void Register(OrvelKestraBehavior<PresentationContext> behavior)
    {
        base.Register(behavior);
        UpdateBehaviour();
    }

    void UpdateBehaviour() => IsHeard = _enabled && !_videoRewardMute;
}

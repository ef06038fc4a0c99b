namespace Hollowmere.Presentation;

/// <summary>Music or sounds: heard when the player wants them and no advert is on the screen.</summary>
public abstract class AudioManager<TBehaviour> : ManagerBase<TBehaviour> where TBehaviour : class
{
    bool _enabled, _videoRewardMute;

    /// <summary>Set, it is the player's wish; read, it tells whether it can be heard now.</summary>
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

namespace Hollowmere.Presentation;

/// <summary>Plays music or sounds, if the player has switched them on and no advert is shown.</summary>
public abstract class AudioManager<TBehaviour> : ManagerBase<TBehaviour> where TBehaviour : class
{
    bool _enabled, _videoRewardMute;

    /// <summary>Sets whether the player wants to hear the music or the sounds, but returns whether these can be heard now.</summary>
    public bool Enabled
    {
        get => IsHeard;
        set
        {
            _enabled = value;
            UpdateBehaviour();
        }
    }

    /// <summary>Whether the music or the sounds can be heard. As long as there is no behaviour, this is false and can't be set.</summary>
    protected abstract bool IsHeard { get; set; }

    /// <summary>Mutes the audio while an advert is on the screen.</summary>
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

namespace Hollowmere.Presentation;

/// <summary>The music behind the game.</summary>
public sealed class MusicManager : ManagerBase<MusicManagerBehaviour>
{
    bool _enabled, _videoRewardMute;

    /// <summary>The player's wish; asked for, whether there is music now.</summary>
    public bool Enabled
    {
        get => ActiveBehaviour.Alive() && ActiveBehaviour.ActiveAndEnabled;
        set
        {
            _enabled = value;
            UpdateBehaviour();
        }
    }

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

    /// <summary>A track of the table "music_track", from its beginning; an unknown one changes nothing.</summary>
    public void Play(int trackId)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.Play(trackId);
    }

    void UpdateBehaviour()
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.Object.Active = _enabled && !_videoRewardMute;
    }
}

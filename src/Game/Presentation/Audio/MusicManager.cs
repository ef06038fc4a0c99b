namespace Hollowmere.Presentation;

/// <summary>Plays the background music.</summary>
public sealed class MusicManager : AudioManager<MusicManagerBehaviour>
{
    const int MinigameTrackId = 4;

    int _placeTrackId;

    protected override bool IsHeard
    {
        get => ActiveBehaviour.Alive() && ActiveBehaviour.ActiveAndEnabled;
        set
        {
            if (ActiveBehaviour.Alive()) ActiveBehaviour.SetActive(value);
        }
    }

    int StationTrackId => Context.Definitions.Find<RegionDefinition>(Regions.Station)?.MusicTrackId ?? 0;

    public override void Init()
    {
        _placeTrackId = StationTrackId;
        RegisterEvent<OnScreenChangedEvent>(OnScreenChanged);
    }

    public override void Register(OrvelKestraBehavior<PresentationContext> behavior)
    {
        base.Register(behavior);
        Play(_placeTrackId);
    }

    /// <summary>Plays a track of the table "music_track" from its beginning. An unknown id changes nothing.</summary>
    public void Play(int trackId)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.Play(trackId);
    }

    /// <summary>
    /// Plays the music of the place where the player is. It is not interrupted when the player comes back from the shop or the turntable.
    /// </summary>
    public void PlayForPlace(int trackId)
    {
        if (trackId == 0 || trackId == _placeTrackId) return;
        _placeTrackId = trackId;
        Play(trackId);
    }

    /// <summary>
    /// Starts the music of minigames and of the station. Regions start theirs when they are loaded; the station is a
    /// region too, but is never loaded as one.
    /// </summary>
    void OnScreenChanged(OnScreenChangedEvent e)
    {
        if (e.ToScreen is ScreenEnum.RailRush or ScreenEnum.RailBuilder or ScreenEnum.TrainTris) PlayForPlace(MinigameTrackId);
        if (e.ToScreen == ScreenEnum.Station) PlayForPlace(StationTrackId);
    }
}

public sealed partial class PresentationContext
{
    public MusicManager Music => GetManager<MusicManager>()!;
}

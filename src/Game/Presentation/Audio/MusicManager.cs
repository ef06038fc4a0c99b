using Hollowmere.Models.Regions;

namespace Hollowmere.Presentation;

/// <summary>The music behind the game.</summary>
public sealed class MusicManager : AudioManager<MusicManagerBehaviour>
{
    const int MinigameTrackId = 4;

    protected override bool IsHeard
    {
        get => ActiveBehaviour.Alive() && ActiveBehaviour.ActiveAndEnabled;
        set
        {
            if (ActiveBehaviour.Alive()) ActiveBehaviour.SetActive(value);
        }
    }

    public override void Init() => Listen<OnScreenChangedEvent>(OnScreenChanged);

    /// <summary>A track of the table "music_track", from its beginning; an unknown one changes nothing.</summary>
    public void Play(int trackId)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.Play(trackId);
    }

    /// <summary>A region begins its music itself. The station is one too, but is never loaded as one.</summary>
    void OnScreenChanged(OnScreenChangedEvent e)
    {
        if (e.ToScreen is ScreenEnum.RailRush or ScreenEnum.RailBuilder or ScreenEnum.TrainTris) Play(MinigameTrackId);
        if (e is not { FromScreen: not (ScreenEnum.Station or ScreenEnum.Turntable), ToScreen: ScreenEnum.Station }) return;
        if (Context.Definitions.Find<RegionDefinition>(Regions.Station) is { } station) Play(station.MusicTrackId);
    }
}

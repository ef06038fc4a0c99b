namespace Hollowmere.Presentation;

/// <summary>The music behind the game.</summary>
public sealed class MusicManager : AudioManager<MusicManagerBehaviour>
{
    protected override bool IsHeard
    {
        get => ActiveBehaviour.Alive() && ActiveBehaviour.ActiveAndEnabled;
        set
        {
            if (ActiveBehaviour.Alive()) ActiveBehaviour.Object.Active = value;
        }
    }

    /// <summary>A track of the table "music_track", from its beginning; an unknown one changes nothing.</summary>
    public void Play(int trackId)
    {
        if (ActiveBehaviour.Alive()) ActiveBehaviour.Play(trackId);
    }
}

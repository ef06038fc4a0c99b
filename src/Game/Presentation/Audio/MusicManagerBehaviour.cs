using Definitions.Game;

namespace Hollowmere.Presentation;

/// <summary>Plays the clips of a track one after the other, then one of the tracks that may follow any other.</summary>
public sealed class MusicManagerBehaviour : ManagerBehaviourBase<MusicManager>
{
    [Wire] AudioGroup _group = null!;

    AudioSource _audioSource = null!;
    IReadOnlyList<string> _clips = [];
    int _nextClip;

    public void Play(int trackId)
    {
        if (Context.Definitions.Find<MusicTrackDefinition>(trackId) is not { } track) return;
        (_clips, _nextClip) = (track.Clips, 0);
        PlayNext();
    }

    protected override void WhenCreated()
    {
        _audioSource = Object.Add<AudioSource>();
        _audioSource.Group = _group;
        base.WhenCreated();
    }

    protected override void EveryFrameLate()
    {
        if (Keys.Pressed(Key.M) && Focus.Selected?.Get<TextField>() == null) _audioSource.Mute = !_audioSource.Mute;
        if (!_audioSource.Playing) PlayNext();
    }

    void PlayNext()
    {
        if (_nextClip >= _clips.Count) Shuffle();
        if (_nextClip >= _clips.Count) return;
        _audioSource.Clip = Assets.Find<AudioClip>(_clips[_nextClip++]);
        _audioSource.Play();
    }

    /// <summary>The game begins with the first of them.</summary>
    void Shuffle()
    {
        if (Context.Definitions.Get<MusicTrackDefinition>(track => track.IncludeInShuffle) is not { Count: > 0 } tracks) return;
        (_clips, _nextClip) = (tracks[_clips.Count == 0 ? 0 : Rng.Range(0, tracks.Count)].Clips, 0);
    }
}

namespace Hollowmere.Presentation;

/// <summary>
/// A sound that is played for as long as its scene is shown. It is heard everywhere, or the louder the closer the camera comes.
/// </summary>
public sealed class AmbientSound : Behaviour
{
    [Wire] AudioClip _clip = null!;
    [Wire] float _volume = 1;

    /// <summary>How far from the camera it can be heard, in metres; 0 for everywhere.</summary>
    [Wire] float _reach;

    AudioSource _source = null!;

    protected override void WhenCreated()
    {
        _source = Object.Add<AudioSource>();
        _source.Group = Assets.Load<AudioGroup>("Sounds");
        (_source.Clip, _source.Volume, _source.Loop) = (_clip, _volume, true);
        (_source.Spatial, _source.Reach) = (_reach > 0, _reach);
    }

    /// <summary>Mutes the sound while a popup covers the window, which disables the main camera.</summary>
    protected override void EveryFrame()
    {
        _source.Mute = Camera.Main == null;
        if (!_source.Playing) _source.Play();
    }
}

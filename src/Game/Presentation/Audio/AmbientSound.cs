namespace Hollowmere.Presentation;

/// <summary>Is heard for as long as its scene is shown: everywhere, or the louder the closer the camera comes.</summary>
public sealed class AmbientSound : Behaviour
{
    [Wire] AudioClip _clip = null!;
    [Wire] float _volume = 1;

    /// <summary>In metres from the camera; 0 for everywhere.</summary>
    [Wire] float _reach;

    AudioSource _source = null!;

    protected override void WhenCreated()
    {
        _source = Object.Add<AudioSource>();
        _source.Group = Assets.Load<AudioGroup>("Sounds");
        (_source.Clip, _source.Volume, _source.Loop) = (_clip, _volume, true);
        (_source.Spatial, _source.Reach) = (_reach > 0, _reach);
    }

    /// <summary>A popup that covers the window puts the camera away, and the world is silent behind it.</summary>
    protected override void EveryFrame()
    {
        _source.Mute = Camera.Main == null;
        if (!_source.Playing) _source.Play();
    }
}

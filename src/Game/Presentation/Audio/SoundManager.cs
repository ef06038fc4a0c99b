/*
 * Turns a sound key or a file name into a clip and plays it, either through the behaviour's own
 * source or through a source on a scene object. The definitions lead from key to file name and the
 * assets from file name to clip; a miss at either step yields null, which ends in no sound rather
 * than an exception. Playing needs a living behaviour, whereas looking up a file name does not.
 */
namespace Hollowmere.Presentation;

/// <summary>Plays the short sounds of the interface, of the world and of animations.</summary>
public sealed class SoundManager : AudioManager<SoundManagerBehaviour>, IAudioPlayable
{
    const string LogTag = "Audio";

    /// <summary>
    /// Holds only names that were found, so a key that failed, for example before the definitions
    /// were loaded, is looked up again at its next request.
    /// </summary>
    readonly Dictionary<GenericAudioClip, string?> _files = [];

    protected override bool IsHeard
    {
        get => ActiveBehaviour.Alive() && ActiveBehaviour.IsSoundActive();
        set
        {
            if (ActiveBehaviour.Alive()) ActiveBehaviour.SetSoundsActive(value);
        }
    }

    public override void Init() => Host.Current.AudioPlayable = this;

    public void PlayAudioClip(GenericAudioClip key, float volume = 1) => PlayAudioClip(GetClipFileName(key), volume);
    public void PlayAudioClip(string? fileName, float volume = 1) => PlayAudioClip(Find(fileName), volume);

    public void PlayAudioClip(AudioClip? audioClip, float volume = 1)
    {
        // Enabled is true only while the behaviour is alive, which is what permits the "!" here
        // and in SourceOf.
        if (audioClip != null && Enabled) ActiveBehaviour!.PlaySound(audioClip, volume);
    }

    /// <summary>Plays a clip at the place of an object, instead of the clip that the object played before.</summary>
    public void PlayAudioClipSpatial(GenericAudioClip key, SceneObject target, bool loop) =>
        PlayAudioClipSpatial(GetClipFileName(key), target, loop);

    public void PlayAudioClipSpatial(string? fileName, SceneObject target, bool loop)
    {
        // Checked before SourceOf, so that a muted request adds no component to the target. Such a
        // request is dropped, not postponed, even for a loop.
        if (!Enabled || Find(fileName) is not { } clip) return;
        var source = SourceOf(target);
        (source.Clip, source.Loop) = (clip, loop);
        source.Play();
    }

    /// <summary>Plays a clip once, in addition to what the object plays.</summary>
    public void PlayOneShotSpatial(GenericAudioClip key, SceneObject target) => PlayOneShotSpatial(GetClipFileName(key), target);

    public void PlayOneShotSpatial(string? fileName, SceneObject target)
    {
        if (Enabled && Find(fileName) is { } clip) SourceOf(target).PlayOnce(clip);
    }

    public string? GetClipFileName(GenericAudioClip key)
    {
        if (!_files.TryGetValue(key, out string? file) && (file = GetClipFileName(key.ToString())) != null) _files[key] = file;
        return file;
    }

    public string? GetClipFileName(string key)
    {
        // The definitions are not loaded yet when a popup tells why the start has failed.
        if (Context.GameModel.Definitions == null) return null;
        string? file = Context.GameModel.Definitions.Find<GenericAudioClipDefinition>(sound => sound.Key == key)?.FileName;
        if (file == null) Log.Warning($"Clip definition not found: {key}", LogTag);
        return file?.ToLowerInvariant();
    }

    AudioSource SourceOf(SceneObject target)
    {
        // A source that the object already has keeps its own group and spatial setting.
        if (target.Get<AudioSource>() is { } known) return known;
        var source = target.Add<AudioSource>();
        (source.Spatial, source.Group) = (true, ActiveBehaviour!.MixerGroup);
        return source;
    }

    AudioClip? Find(string? fileName)
    {
        // A null from a failed key lookup ends here, without a second warning.
        if (string.IsNullOrEmpty(fileName)) return null;
        var clip = Context.Assets.GetAudioClip(fileName);
        if (clip == null) Log.Warning($"Clip file not found: {fileName}", LogTag);
        return clip;
    }
}

public sealed partial class PresentationContext
{
    public SoundManager Sounds => GetManager<SoundManager>()!;
}

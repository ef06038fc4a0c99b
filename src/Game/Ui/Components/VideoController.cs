namespace Hollowmere.Ui;

/// <summary>Shows a film again and again, as large as its place lets it be.</summary>
public sealed class VideoController : OrvelKestraBehavior<PresentationContext>
{
    [Wire] VideoPlayer _videoPlayer = null!;

    public void Init(Director clip, bool play)
    {
        _videoPlayer.Clip = clip;
        if (play) Resume();
    }

    public void Pause() => _videoPlayer.Pause();
    public void Resume() => _videoPlayer.Play();

    public void Replay()
    {
        _videoPlayer.Stop();
        _videoPlayer.Play();
    }

    public void Mute() => SetMute(true);
    public void UnMute() => SetMute(false);
    public void SetMute(bool state) => _videoPlayer.Muted = state;
    public void SetLoop(bool state) => _videoPlayer.Loop = state;

    protected override void WhenCreated()
    {
        _videoPlayer.Loop = true;
        _videoPlayer.Failed.Add(problem =>
            Log.Error($"An error occured when trying to play video '{_videoPlayer.Clip?.Name}'. Error: {problem}"));
    }
}

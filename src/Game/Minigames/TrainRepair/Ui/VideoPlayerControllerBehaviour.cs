namespace Hollowmere.Minigames.TrainRepair;

/// <summary>Shows a film once, and disappears when the film ends or fails, or when the player skips it.</summary>
public sealed class VideoPlayerControllerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] VideoPlayer _videoPlayer = null!;
    [Wire] Button _skipButton = null!;

    protected override void WhenCreated()
    {
        _videoPlayer.Ended.Add(Close);
        _videoPlayer.Failed.Add(OnVideoPlayerError);
        _skipButton.SetOnClickListener(Close);
    }

    protected override void WhenEnabled() => Run(Play());

    /// <summary>
    /// Plays the film as soon as the curtain between two screens lifts, and pauses it while a popup is shown, so that the player misses
    /// nothing.
    /// </summary>
    IEnumerator<Wait> Play()
    {
        while (true)
        {
            yield return Wait.Until(() => !Context.Screens.IsCurtainDown && Context.Popups.IsEmpty());
            _videoPlayer.Play();
            yield return Wait.Until(() => !Context.Popups.IsEmpty());
            _videoPlayer.Pause();
        }
    }

    void OnVideoPlayerError(string error)
    {
        Log.Error(error);
        Close();
    }

    void Close() => ScreenPartFader.Show(Object, false);
}

namespace Hollowmere.Minigames.TrainRepair;

/// <summary>Shows a film once, and goes when that ends or fails, or the player has seen enough.</summary>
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

    /// <summary>Nothing of it is lost behind the curtain, or behind the question whether the player wants to leave.</summary>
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

    void Close() => PartOfScreen.Show(Object, false);
}

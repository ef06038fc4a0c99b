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

    /// <summary>Nothing of it is lost behind the curtain.</summary>
    IEnumerator<Wait> Play()
    {
        yield return Wait.Until(() => !Context.Screens.IsCurtainDown);
        _videoPlayer.Play();
    }

    void OnVideoPlayerError(string error)
    {
        Log.Error(error);
        Close();
    }

    void Close() => PartOfScreen.Show(Object, false);
}

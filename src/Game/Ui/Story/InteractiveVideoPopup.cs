namespace Hollowmere.Ui;

/// <param name="AssetName">A template of the folder Intros.</param>
/// <param name="FakeContainerId">The container from which the player's first train seems to come afterwards; 0 for none.</param>
[PopupData(PopupIds.InteractiveVideo)]
public sealed record InteractiveVideoParameters(string AssetName, int FakeContainerId = 0);

public sealed class InteractiveVideoPopup : PresentationPopup<InteractiveVideoParameters>
{
    public override string FaderCategory => "black";

    protected override string Asset => "Intros/" + Parameters.AssetName;

    protected override void OnClose()
    {
        base.OnClose();
        if (Parameters.FakeContainerId != 0) FirstTrain.Present(Context, Parameters.FakeContainerId);
    }
}

/// <summary>A film. Its motion tells when it pauses, shows a caption, and waits for a click.</summary>
public sealed class InteractiveVideoView : OrvelKestraBehavior<PresentationContext>, IPresentation
{
    [Wire] VideoPlayer _player = null!;
    [Wire] Button _nextButton = null!;
    [Wire] List<SceneObject> _subtitles = [];
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    public void Init(Action onFinished)
    {
        _player.Ended.Add(onFinished);
        _player.Failed.Add(problem =>
        {
            Log.Error($"An error occured when trying to play video '{_player.Clip?.Object.Name}'. Error: {problem}", nameof(VideoPlayer));
            onFinished();
        });
        _rivu.StopAndSendEvent("Show");
    }

    public void Play() => _player.Play();

    /// <param name="subtitleIndex">The caption to show meanwhile.</param>
    /// <param name="onContinue">Called when the player goes on.</param>
    public void Pause(int subtitleIndex, Action onContinue)
    {
        _player.Pause();
        ShowSubtitle(subtitleIndex);
        _nextButton.SetOnClickListener(() =>
        {
            ShowSubtitle(-1);
            Play();
            onContinue();
        });
    }

    void ShowSubtitle(int index)
    {
        for (int i = 0; i < _subtitles.Count; i++) ScreenPartFader.Show(_subtitles[i], i == index);
        ScreenPartFader.Show(_nextButton.Object, index >= 0);
    }
}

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

/// <summary>A film that pauses at certain times, shows a subtitle, and waits for a click.</summary>
public sealed class InteractiveVideoView : OrvelKestraBehavior<PresentationContext>, IPresentation
{
    [Wire] VideoPlayer _player = null!;
    [Wire] Button _nextButton = null!;
    [Wire] List<SceneObject> _subtitles = [];

    /// <summary>The times at which the film pauses, in seconds, one for each subtitle.</summary>
    [Wire] List<float> _pauses = [];

    int _nextPause;

    public void Init(Action onFinished)
    {
        _player.Ended.Add(onFinished);
        _player.Failed.Add(problem =>
        {
            Log.Error($"An error occured when trying to play video '{_player.Clip?.Object.Name}'. Error: {problem}", nameof(VideoPlayer));
            onFinished();
        });
        _nextButton.SetOnClickListener(Play);
        Play();
    }

    protected override void EveryFrame()
    {
        if (!_player.Playing || _nextPause == _pauses.Count || _player.Time < _pauses[_nextPause]) return;
        _player.Pause();
        ShowSubtitle(_nextPause++);
    }

    void Play()
    {
        ShowSubtitle(-1);
        _player.Play();
    }

    void ShowSubtitle(int index)
    {
        for (int i = 0; i < _subtitles.Count; i++) ScreenPartFader.Show(_subtitles[i], i == index);
        ScreenPartFader.Show(_nextButton.Object, index >= 0);
    }
}

namespace Hollowmere.Minigames;

/// <summary>The front page of wagon packing: the cargo so far, what it unlocks next, and the way to a run.</summary>
public sealed class TrainTrisTab : MinigameTab
{
    [Wire] Image _backgroundImage = null!, _newUnlockImage = null!, _scoreImage = null!;
    [Wire] Text _heading = null!, _description = null!, _cargoCollectedAmountText = null!, _newUnlockText = null!, _scoreText = null!;
    [Wire] SceneObject _rewardsFromPreviousText = null!, _goals = null!, _newUnlock = null!;
    [Wire] ArticlePanel _currency = null!;
    [Wire] UiRect _wagonRewardsParent = null!;
    [Wire] WagonProgressReward _wagonReward = null!;
    [Wire] ButtonBehaviour _playButton = null!;

    TrainTrisData? TrainTris => Context.GetModel<ITrainTrisModel>().Get(Event.Definition.TrainTrisId);
    protected override Article? Price => TrainTris?.Definition.Price;

    /// <summary>Whether there are crates to be opened.</summary>
    protected override bool HasUnclaimed => Context.GetManager<TrainTrisPresenter>()!.WaitingCrates().Count > 0;

    public override bool HasContent() => Event.Definition.TrainTrisId != 0 && (!HasEnded || HasUnclaimed);

    protected override void InitPlayableState()
    {
        var data = TrainTris!;
        _goals.Active = _newUnlock.Active = !HasEnded;
        _heading.Value = Event.PresentationData.DescriptionTitleLoca.Translate();
        _description.Value = (HasEnded ? Event.FinishedText() : "packing.rules").Translate();
        (_cargoCollectedAmountText.Value, _scoreText.Value) = ($"{data.CargoProgress}", $"{data.Progress:N0}");
        Context.Assets.LoadArticleSprite(_scoreImage, data.Definition.ScoreRewardArticleId);
        _currency.Init(Articles.TrainTrisCurrency);
        Context.Pool.ReturnChildren(_wagonReward, _wagonRewardsParent);
        foreach (var tier in data.Definition.WagonRewards) Context.Pool.Retrieve(_wagonReward, _wagonRewardsParent)!.Init(tier);
        if (data.Definition.StageWithBackground(data.CargoProgress) is { } reached)
            Context.Assets.LoadSprite(_backgroundImage, reached.BackgroundAssetName);
        ShowNextStage(data.Definition.Stages, data.CargoProgress);
        InitInteraction(data);
    }

    void ShowNextStage(IReadOnlyList<TrainTrisCargoProgressStage> stages, int cargo)
    {
        var next = stages.FirstOrDefault(stage => stage.Progress > cargo && !string.IsNullOrEmpty(stage.UnlockLocaKey));
        Context.Assets.LoadSprite(_newUnlockImage, next?.IconSpriteId ?? TrainTrisConstants.CheckMark);
        _newUnlockText.Value = (next?.UnlockLocaKey ?? "GUI368").Translate(next?.Progress);
    }

    /// <summary>Sets up the button, which starts a run. If there are crates of earlier runs, the button opens the crates first.</summary>
    void InitInteraction(TrainTrisData data)
    {
        bool waiting = _rewardsFromPreviousText.Active = HasUnclaimed;
        bool isLesson = Context.GetModel<ITrainTrisModel>().IsLesson(data);
        _playButton.Init(
            !waiting && !isLesson ? ButtonStyle.Primary : ButtonStyle.Secondary, waiting ? OnCollectUnclaimedClicked : OnPlayClicked);
        _playButton.SetContent((waiting ? "GUI196" : isLesson ? "ADV116" : "ADV016").Translate());
    }

    void OnCollectUnclaimedClicked() => Context.Popups.Open(new TrainTrisRewardParameters(null, Popup.Refresh));

    void OnPlayClicked()
    {
        var (data, tab) = (Event, TabId);
        Context.Popups.Open(new TrainTrisStartParameters(data.Id, data.Definition.TrainTrisId, () =>
        {
            if (Context.GetModel<IEventModel>().IsValid(data.Id)) Context.ScreenNavigator.NavigateToEvent(data, tab, closeAll: false);
        }));
    }
}

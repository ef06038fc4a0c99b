namespace Hollowmere.Ui;

/// <summary>
/// One achievement in the list. It keeps its place when the reward is collected, so that the next click doesn't hit another achievement.
/// </summary>
public sealed class AchievementView : RefreshingView, IVirtualLayoutElement<AchievementData>
{

    [Wire] CanvasGroup _content = null!;
    [Wire] ActionPicture _picture = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] Text _titleText = null!, _descriptionText = null!;
    [Wire] StarsControllerBehaviour _starsController = null!;
    [Wire] SceneObject _doneHolder = null!, _readyHolder = null!;
    [Wire] BuyButtonBehaviour _collectButton = null!, _videoRewardButton = null!;
    [Wire] ItemView _rewardArticle = null!;

    AchievementData? _data;

    public Component Component => this;

    public bool IsHandled(AchievementData data) => true;

    public void Init(AchievementData data)
    {
        _data = data;
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<AchievementEvents.IAchievementChangeEvent>(e => e.AchievementId == _data?.Id);
        RefreshOn<BoostEvents.OnBoostCategoryChanged>(static e => e.Category == BoostCategory.SkipAd);
    }

    protected override void Refresh()
    {
        if (_data is not { } data) return;
        var action = Context.Definitions.Get<ActionDefinition>(data.Id);
        _picture.Init(action);
        _titleText.Value = Context.AppendDebugId(action.TitleLocaKey.Translate(), data.Id);
        _descriptionText.Value = action.DescriptionLocaKey.Translate(data.NextLevelProgress);
        _progressBar.SetProgress(data.Progress, data.NextLevelProgress);
        _starsController.Init(data.Level, data.MaxLevel);
        _rewardArticle.Init(data.Reward[0]);
        _rewardArticle.SetActive(!data.IsCompleted());
        _progressBar.SetActive(!data.IsCollectable());
        (_doneHolder.Active, _readyHolder.Active) = (data.IsCompleted(), data.IsCollectable());
        InitButtons(data);
    }

    /// <summary>Sets up the buttons. Players who don't have to watch videos get the double reward without a choice.</summary>
    void InitButtons(AchievementData data)
    {
        bool canDouble = data.IsCollectable() && data.Definition.AllowVideoReward && Context.CanDouble(), skipsAd = Context.HasSkipAd();
        _collectButton.SetActive(data.IsCollectable() && !(canDouble && skipsAd));
        _collectButton.Init(new ClaimStrategy(Context, default), () => Collect(new CollectAchievementRewardInput(data.Id), data, 1));
        _videoRewardButton.SetActive(canDouble);
        if (!canDouble) return;
        var video = new VideoStrategyParameters(VideoRewardCategory.Achievement, default, IsDouble: true, null, Context)
        {
            CustomText = skipsAd ? VideoStrategy.ClaimDoubled : null,
            HideAdButton = skipsAd,
        };
        _videoRewardButton.SetStyle(skipsAd ? ButtonStyle.Boosted : ButtonStyle.Secondary);
        _videoRewardButton.Init(new VideoStrategy(video), () => Collect(new CollectAchievementRewardWithVideoInput(data.Id), data, 2));
    }

    void Collect(ICommandInputData command, AchievementData data, int times)
    {
        if (!data.IsCollectable()) return;
        var item = data.Reward[0];
        Context.ProcessCommand(command);
        Context.ItemAnimator.AnimateCollect(item.WithAmount(item.Amount * times), _rewardArticle.Transform.Center);
        _content.CrossFade();
        Refresh();
    }
}

/// <summary>A row of stars. Those that have been reached have another colour than the rest.</summary>
public sealed class StarsControllerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _starPrefab = null!;
    [Wire] Color _starColor, _disabledStarColor;

    public void Init(int enabledStarsCount, int allStarsCount)
    {
        Context.Pool.ReturnChildren(_starPrefab, Transform);
        for (int i = 0; i < allStarsCount; i++)
            Context.Pool.Retrieve(_starPrefab, Transform)!.Color = i < enabledStarsCount ? _starColor : _disabledStarColor;
    }
}

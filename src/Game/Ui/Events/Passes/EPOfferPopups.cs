namespace Hollowmere.Ui;

[PopupData(PopupIds.EpOffer)]
public sealed record EPOfferParameters(MilestoneData FreePass, SpecialOfferPack OfferPack, SpecialOfferData SpecialOffer);

[PopupData(PopupIds.EpOfferFullscreen)]
public sealed record EPOfferFullscreenParameters(
    MilestoneData FreePass, MilestoneData PremiumPass, SpecialOfferPack OfferPack, SpecialOfferData SpecialOffer);

/// <summary>Sells the points that the free track still lacks. The best prize that they lead to is shown large.</summary>
public abstract class PointsOfferPopup<TData> : PassOfferPopup<TData>
{
    [Wire] SpecialOfferPackView _packView = null!;
    [Wire] BestPrize _best = null!;
    [Wire] Text _title = null!, _lackText = null!;
    [Wire] Image _progressIcon = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] MilestoneProgressBarSettings _progressBarSettings = null!;
    [Wire] EventPopupGlobalInfoButtonBehaviour _help = null!;

    protected abstract MilestoneData FreePass { get; }
    protected abstract Item Best { get; }

    protected override void Init()
    {
        base.Init();
        var pack = PointsPack!;
        Show(_packView, pack);
        _title.Value = Context.AppendDebugId(pack.Definition.NameLocaKey.Translate(), pack.Definition.Id);
        var texts = Context.GetModel<IEventModel>().GetByMilestoneId(FreePass.Id)?.PresentationData;
        _best.Init(Best, isLast: true, texts?.HeaderBannerSpriteId);
        _help.SetActive(texts != null);
        if (texts != null) _help.Init(texts);
        _lackText.Value = "pass.points_lack".Translate(FreePass.RemainingProgress);
        Context.Assets.LoadArticleSprite(_progressIcon, FreePass.Definition.ArticleIdToCollect);
        _progressBar.SetProgress(FreePass.Progress, FreePass.Definition.MaxProgress);
        _progressBarSettings.GetVisual(FreePass.Definition.ArticleIdToCollect).Show(_progressBar.Get<Slider>()!);
    }
}

/// <summary>Shows the last rewards of the free track, at their marks.</summary>
public sealed class EPOfferPopup : PointsOfferPopup<EPOfferParameters>
{
    [Wire] UiRect _others = null!;
    [Wire] List<RewardVisuals> _rewardVisuals = [];

    protected override SpecialOfferData Offer => Parameters.SpecialOffer;
    protected override SpecialOfferPack PointsPack => Parameters.OfferPack;
    protected override MilestoneData FreePass => Parameters.FreePass;
    protected override Item Best => FreePass.RewardDefinitions[^1].ScaledReward(Context)[0];

    protected override void Init()
    {
        base.Init();
        var others = FreePass.RewardDefinitions.SkipLast(1).Where(row => row.MarkAmount > FreePass.Progress)
            .TakeLast(_rewardVisuals.Count).ToList();
        _others.SetActive(others.Count > 0);
        for (int i = 0; i < _rewardVisuals.Count; i++)
        {
            var visuals = _rewardVisuals[i];
            visuals.Item!.SetActive(i < others.Count);
            if (i >= others.Count) continue;
            visuals.Item!.Init(others[i].ScaledReward(Context)[0]);
            visuals.Text!.Value = $"{others[i].MarkAmount:N0}";
        }
    }

    /// <summary>A reward and its mark.</summary>
    [Wire]
    public sealed class RewardVisuals
    {
        public ItemView? Item { get; private set; }
        public Text? Text { get; private set; }
    }
}

/// <summary>Sells all that is left on both tracks: the points, and the pass where the player has none.</summary>
public sealed class EPOfferFullscreenPopup : PointsOfferPopup<EPOfferFullscreenParameters>
{
    /// <summary>What the player still lacks.</summary>
    enum EventPassState
    {
        /// <summary>Only the pass: the free track is complete.</summary>
        FreeCompleted,

        /// <summary>The pass, and points.</summary>
        FreeNotCompleted,

        /// <summary>Only points: the player has the pass.</summary>
        PremiumNotCompleted,
    }

    [Wire] Text _messageText = null!;
    [Wire] ListAnimatorBehaviour _animator = null!;

    /// <summary>The pictures beside the message: the pass, and the points beside it or alone.</summary>
    [Wire] Image _epTicketImage = null!, _epSmallImage = null!, _epBigImage = null!;

    EventPassState Lacking => Parameters.PremiumPass.PassType(Context) != RewardPassType.Free ? EventPassState.PremiumNotCompleted
        : Parameters.PremiumPass.IsFinished ? EventPassState.FreeCompleted
        : EventPassState.FreeNotCompleted;

    protected override SpecialOfferData Offer => Parameters.SpecialOffer;
    protected override SpecialOfferPack PointsPack => Parameters.OfferPack;
    protected override MilestoneData FreePass => Parameters.FreePass;

    /// <summary>The last reward of the premium track, which is an engine, or else the last reward that is still ahead.</summary>
    protected override Item Best
    {
        get
        {
            var last = Parameters.PremiumPass.RewardDefinitions[^1].Reward.First();
            return RewardsAhead.FirstOrDefault(item => (item.Id, item.Value) == (last.Id, last.Value), RewardsAhead[^1]);
        }
    }

    protected override Reward Prizes
    {
        get
        {
            var best = Best;
            return new(RewardsAhead.Where(item => item != best));
        }
    }

    Reward RewardsAhead
    {
        get
        {
            var (free, premium) = (Parameters.FreePass, Parameters.PremiumPass);
            var doubled = free.RewardsBetween(free.Progress, int.MaxValue, Context).WithPass();
            int from = Lacking == EventPassState.PremiumNotCompleted ? premium.Progress : -1;
            return new Reward(premium.RewardsBetween(from, int.MaxValue, Context).Concat(doubled)).Normalize();
        }
    }

    protected override void Init()
    {
        base.Init();
        ShowMessage(Lacking);
        _animator.FadeIn();
    }

    void ShowMessage(EventPassState lacking)
    {
        _messageText.Value = (lacking switch
        {
            EventPassState.PremiumNotCompleted => "GUI1476",
            EventPassState.FreeNotCompleted => "GUI1475",
            _ => "GUI1474",
        }).Translate();
        _epTicketImage.SetActive(lacking != EventPassState.PremiumNotCompleted);
        _epSmallImage.SetActive(lacking == EventPassState.FreeNotCompleted);
        _epBigImage.SetActive(lacking == EventPassState.PremiumNotCompleted);
        Context.Assets.LoadArticleSprite(_epSmallImage, FreePass.Definition.ArticleIdToCollect);
        Context.Assets.LoadArticleSprite(_epBigImage, FreePass.Definition.ArticleIdToCollect);
    }
}

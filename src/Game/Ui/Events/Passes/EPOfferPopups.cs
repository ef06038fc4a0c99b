namespace Hollowmere.Ui;

[PopupData(PopupIds.EpOffer)]
public sealed record EPOfferParameters(MilestoneData FreePass, SpecialOfferPack OfferPack, SpecialOfferData SpecialOffer);

[PopupData(PopupIds.EpOfferFullscreen)]
public sealed record EPOfferFullscreenParameters(
    MilestoneData FreePass, MilestoneData PremiumPass, SpecialOfferPack OfferPack, SpecialOfferData SpecialOffer);

/// <summary>Sells the points that the free track still lacks, and shows at which marks its last rewards wait.</summary>
public sealed class EPOfferPopup : PassOfferPopup<EPOfferParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;
    [Wire] Text _messageText = null!, _progressText = null!;
    [Wire] Image _progressIcon = null!;
    [Wire] Slider _progressBar = null!;
    [Wire] List<RewardVisuals> _rewardVisuals = [];

    protected override SpecialOfferData Offer => Parameters.SpecialOffer;
    protected override SpecialOfferPack PointsPack => Parameters.OfferPack;

    protected override void Init()
    {
        base.Init();
        Show(_packView, Parameters.OfferPack);
        var track = Parameters.FreePass;
        _messageText.Value = "pass.points_lack".Translate(track.RemainingProgress);
        Context.Assets.LoadArticleSprite(_progressIcon, track.Definition.ArticleIdToCollect);
        _progressBar.Value = (float)track.Progress / track.Definition.MaxProgress;
        _progressText.Value = $"{track.Progress:N0}/{track.Definition.MaxProgress:N0}";
        foreach (var (visuals, row) in _rewardVisuals.Zip(track.RewardDefinitions.TakeLast(_rewardVisuals.Count)))
        {
            visuals.Item!.Init(row.ScaledReward(Context)[0]);
            visuals.Text!.Value = $"{row.MarkAmount:N0}";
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
public sealed class EPOfferFullscreenPopup : PassOfferPopup<EPOfferFullscreenParameters>
{
    [Wire] SpecialOfferPackView _packView = null!;
    [Wire] Text _messageText = null!;
    [Wire] ListAnimatorBehaviour _animator = null!;

    bool HasPass => Parameters.PremiumPass.PassType(Context) != RewardPassType.Free;

    protected override SpecialOfferData Offer => Parameters.SpecialOffer;
    protected override SpecialOfferPack PointsPack => Parameters.OfferPack;

    protected override Reward Prizes
    {
        get
        {
            var (free, premium) = (Parameters.FreePass, Parameters.PremiumPass);
            var doubled = free.RewardsBetween(free.Progress, int.MaxValue, Context).WithPass();
            return new Reward(premium.RewardsBetween(HasPass ? premium.Progress : -1, int.MaxValue, Context).Concat(doubled)).Normalize();
        }
    }

    protected override void Init()
    {
        base.Init();
        Show(_packView, Parameters.OfferPack);
        _messageText.Value = (HasPass ? "GUI1476" : Parameters.PremiumPass.IsFinished ? "GUI1474" : "GUI1475").Translate();
        _animator.FadeIn();
    }
}

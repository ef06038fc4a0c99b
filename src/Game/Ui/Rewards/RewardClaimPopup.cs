namespace Hollowmere.Ui;

/// <summary>A reward that the player has won. It is paid by <see cref="Claim"/> or <see cref="ClaimForVideo"/>.</summary>
/// <param name="MainText">The title, ready to be shown.</param>
/// <param name="Reward">What the player gets in any case.</param>
/// <param name="RewardForVideo">What a video adds; may be empty.</param>
/// <param name="VideoRewardId">The kind of video, 0 for none.</param>
[PopupData(PopupIds.RewardClaim)]
public sealed record RewardClaimParameters(string MainText, Reward Reward, Reward RewardForVideo, int VideoRewardId)
{
    /// <summary>How well the player did, in a few words.</summary>
    public string Result { get; init; } = "";
    public Action? Claim { get; init; }
    public Action? ClaimForVideo { get; init; }

    /// <summary>Called when the player leaves the popup, to lead them on.</summary>
    public Action? Leave { get; init; }

    bool _isPaid;

    public bool HasExtra(PresentationContext context) => VideoRewardId != 0 && !RewardForVideo.IsEmpty() && context.CanDouble();

    /// <summary>
    /// Pays the reward at once, unless the player can choose to watch a video. Players who quit the game before they click "Claim" then
    /// don't lose it.
    /// </summary>
    public void ClaimAtOnce(PresentationContext context)
    {
        if (!HasExtra(context)) Pay(Claim);
        else if (context.HasSkipAd()) Pay(ClaimForVideo);
    }

    /// <summary>Pays the reward, but only once.</summary>
    public void Pay(Action? claim)
    {
        if (!_isPaid) claim?.Invoke();
        _isPaid = true;
    }
}

/// <summary>The end of a minigame, which only its two buttons close.</summary>
public sealed class RewardClaimPopup : MerrowPopup<RewardClaimParameters>
{
    [Wire] Text _headerText = null!, _resultText = null!;
    [Wire] RewardView _rewards = null!, _rewardsForVideo = null!;
    [Wire] SceneObject _rewardsForVideoHolder = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;
    [Wire] ButtonBehaviour _claimButton = null!;

    bool HasExtra => Parameters.HasExtra(Context);

    protected override void OnOpen()
    {
        base.OnOpen();
        Parameters.ClaimAtOnce(Context);
    }

    protected override void Init()
    {
        _headerText.Value = Parameters.MainText;
        _resultText.ShowIfNotEmpty(Parameters.Result);
        _rewards.Init(Parameters.Reward.Normalize());
        _rewards.Reveal();
        _claimButton.Init(() => Take(Parameters.Claim, _rewards));
        _rewardsForVideoHolder.Active = HasExtra;
        _claimButton.SetActive(!HasExtra || !Context.HasSkipAd());
        if (HasExtra) InitVideoReward();
    }

    void InitVideoReward()
    {
        bool skips = Context.HasSkipAd();
        _rewardsForVideo.Init(Parameters.RewardForVideo);
        _videoButton.SetStyle(skips ? ButtonStyle.Boosted : ButtonStyle.Secondary);
        var video = new VideoStrategyParameters(
            Parameters.VideoRewardId, default, IsDouble: false, IsAvailable: null, Context,
            CustomText: skips ? "GUI196".Translate() : null) { HideAdButton = skips };
        _videoButton.Init(new VideoStrategy(video), () => Take(Parameters.ClaimForVideo, _rewards, _rewardsForVideo));
    }

    void Take(Action? claim, params RewardView[] taken)
    {
        if (State is PopupState.Closing or PopupState.Closed) return;
        CloseSelf();
        Parameters.Pay(claim);
        Parameters.Leave?.Invoke();
        foreach (var rewards in taken) rewards.AnimateArticles();
    }
}

namespace Hollowmere.Ui;

/// <summary>Something that the player has won and not taken yet: one of the two actions pays it.</summary>
/// <param name="MainText">The title, ready to be shown.</param>
/// <param name="Reward">What he gets in any case.</param>
/// <param name="RewardForVideo">What a video adds; may be empty.</param>
/// <param name="VideoRewardId">The kind of video, 0 for none.</param>
[PopupData(PopupIds.RewardClaim)]
public sealed record RewardClaimParameters(string MainText, Reward Reward, Reward RewardForVideo, int VideoRewardId)
{
    /// <summary>How he did, in a few words.</summary>
    public string Result { get; init; } = "";
    public Action? Claim { get; init; }
    public Action? ClaimForVideo { get; init; }
}

/// <summary>The end of a minigame. Only its two buttons close it, so that no reward is lost.</summary>
public sealed class RewardClaimPopup : MerrowPopup<RewardClaimParameters>
{
    [Wire] Text _headerText = null!, _resultText = null!;
    [Wire] RewardView _rewards = null!, _rewardsForVideo = null!;
    [Wire] SceneObject _rewardsForVideoHolder = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;
    [Wire] ButtonBehaviour _claimButton = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    protected override void Init()
    {
        _headerText.Value = Parameters.MainText;
        _resultText.ShowIfNotEmpty(Parameters.Result);
        _rewards.Init(Parameters.Reward.Normalize());
        _rivu.Send("Show");
        _claimButton.Init(() => Take(Parameters.Claim));
        bool hasVideo = Parameters.VideoRewardId != 0 && !Parameters.RewardForVideo.IsEmpty() && Context.CanDouble();
        _rewardsForVideoHolder.Active = hasVideo;
        _claimButton.SetActive(!hasVideo || !Context.HasSkipAd());
        if (hasVideo) InitVideoReward();
    }

    void InitVideoReward()
    {
        _rewardsForVideo.Init(Parameters.RewardForVideo);
        var video = new VideoStrategyParameters(Parameters.VideoRewardId, default, IsDouble: false, IsAvailable: null, Context);
        _videoButton.Init(new VideoStrategy(video), () => Take(Parameters.ClaimForVideo));
    }

    void Take(Action? claim)
    {
        if (State is PopupState.Closing or PopupState.Closed) return;
        CloseSelf();
        claim?.Invoke();
    }
}

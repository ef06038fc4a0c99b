namespace Hollowmere.Ui;

/// <summary>
/// Lets the player claim a reward as it is, or doubled after a video. It hangs below the reward's cell and closes when that scrolls away.
/// </summary>
public sealed class MilestoneClaimBubble : OrvelKestraBehavior<PresentationContext>
{
    [Wire] BuyButtonBehaviour _claimButton = null!;
    [Wire] BuyButtonBehaviour _videoButton = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    Transform? _cell;

    public void Toggle(Transform cell, Action claim, Action claimDoubled)
    {
        bool wasHere = _cell == cell;
        Close();
        if (wasHere) return;
        (_cell, Transform.Position) = (cell, cell.Position);
        this.SetActive(true);
        _claimButton.SetActive(!Context.HasSkipAd());
        _claimButton.Init(new ClaimStrategy(Context, DateTime.MinValue), () => Choose(claim));
        _videoButton.Init(
            new VideoStrategy(new(VideoRewardCategory.EventMilestone, DateTime.MinValue, IsDouble: true, null, Context) { HideAdButton = Context.HasSkipAd() }),
            () => Choose(claimDoubled));
        _rivu.StopAndSendEvent("Show");
    }

    /// <summary>Returns false if the bubble is not open.</summary>
    public bool Close()
    {
        if (_cell == null) return false;
        _cell = null;
        this.SetActive(false);
        return true;
    }

    protected override void WhenEnabled() => RegisterEvent<BoostEvents.OnBoostCategoryChanged>(OnBoostCategoryChanged);

    protected override void EveryFrame()
    {
        if (_cell != null && Math.Abs(_cell.Position.X - Transform.Position.X) > 1) Close();
    }

    /// <summary>
    /// Closes the bubble when the boost that skips videos begins or ends, since the choice depends on it. Another click on the reward opens
    /// it again.
    /// </summary>
    void OnBoostCategoryChanged(BoostEvents.OnBoostCategoryChanged e)
    {
        if (e.Category == BoostCategory.SkipAd) Close();
    }

    void Choose(Action claim)
    {
        Close();
        claim();
    }
}

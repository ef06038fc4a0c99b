namespace Hollowmere.Ui;

/// <summary>One prize of the lucky wheel.</summary>
public sealed class WheelSegment : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _articleImage = null!;
    [Wire] Text _articleAmount = null!;
    [Wire] SceneObject _overlay = null!;
    [Wire] SceneObject _shine = null!;
    [Wire, Plays("Open OpenInstant Close CloseInstant")] MotionGraph _rivu = null!;

    Reward _reward;

    /// <summary>The degrees by which the wheel is turned when this segment stands under the pointer.</summary>
    [Wire]
    public float WinningAngle { get; private set; }
    public int Slot { get; private set; }

    public void Init(MarketOfferData offer)
    {
        (Slot, _reward) = (offer.Slot, offer.Reward);
        ResetVisual();
        if ((_reward.First(ItemCategory.Article) ?? _reward.First(ItemCategory.Container)) is not { } prize) return;
        Context.Assets.LoadSprite(_articleImage, prize.GetVisuals(Context).SpriteId);
        _articleAmount.Value = $"×{prize.Amount:N0}";                   // with the sign, a 6 that is upside down is no 9
    }

    public void Highlight()
    {
        ScreenPartFader.Show(_shine, true);
        Transform.SiblingIndex = int.MaxValue;
    }

    public void ToneDown() => ScreenPartFader.Show(_overlay, true);

    public void ResetVisual()
    {
        ScreenPartFader.Show(_shine, false);
        ScreenPartFader.Show(_overlay, false);
    }

    public void Open(bool skipAnimation) => _rivu.StopAndSendEvent(skipAnimation ? "OpenInstant" : "Open");
    public void Close(bool skipAnimation) => _rivu.StopAndSendEvent(skipAnimation ? "CloseInstant" : "Close");

    /// <summary>Lets goods fly to the player with their amount. The segment hides its own amount until they have arrived.</summary>
    public void AnimateRewardCollect()
    {
        foreach (var item in _reward)
        {
            if (item.Id != ItemCategory.Article) continue;
            Context.ItemAnimator.AnimateCollect(item, _articleImage.Transform.Center);
            ScreenPartFader.Show(_articleAmount.Object, false);
            Tween.Wait(Context.ItemAnimator.DefaultDuration).On(this).Done(ShowAmount);
        }
    }

    protected override void WhenEnabled() => ShowAmount();

    void ShowAmount() => ScreenPartFader.Show(_articleAmount.Object, true);
}

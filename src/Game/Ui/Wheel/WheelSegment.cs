namespace Hollowmere.Ui;

/// <summary>One prize of the lucky wheel.</summary>
public sealed class WheelSegment : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _articleImage = null!;
    [Wire] Text _articleAmount = null!;
    [Wire] CanvasGroup _overlay = null!;
    [Wire] CanvasGroup _shine = null!;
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
        _articleAmount.Value = $"{prize.Amount:N0}";
    }

    public void Highlight()
    {
        Fade(_shine, 1);
        Transform.SiblingIndex = int.MaxValue;
    }

    public void ToneDown() => Fade(_overlay, 1);

    public void ResetVisual()
    {
        Fade(_shine, 0);
        Fade(_overlay, 0);
    }

    public void Open(bool skipAnimation) => _rivu.StopAndSendEvent(skipAnimation ? "OpenInstant" : "Open");
    public void Close(bool skipAnimation) => _rivu.StopAndSendEvent(skipAnimation ? "CloseInstant" : "Close");

    public void AnimateRewardCollect()
    {
        foreach (var item in _reward)
            if (item.Id == ItemCategory.Article) Context.ItemAnimator.AnimateCollect(item, _articleImage.Transform.Center);
    }

    void Fade(CanvasGroup light, float to)
    {
        float from = light.Object.Active ? 1 : 0;
        if (from == to) return;
        (light.Object.Active, light.Alpha) = (true, from);
        Tween.Value(from, to, LastLook.FadeTime, alpha => light.Alpha = alpha).On(this).Done(() => light.Object.Active = to > 0);
    }
}

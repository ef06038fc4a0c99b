namespace Hollowmere.Ui;

/// <summary>One prize of the lucky wheel.</summary>
public sealed class WheelSegment : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>
    /// How far below the middle of the wheel the amounts stand the other way round, as a share of its radius: between two places where
    /// segments come to rest.
    /// </summary>
    const float TurningDepth = 0.35f;

    [Wire] Image _articleImage = null!;
    [Wire] Text _articleAmount = null!;
    [Wire] SceneObject _overlay = null!;
    [Wire] SceneObject _shine = null!;
    [Wire, Plays("Open OpenInstant Close CloseInstant")] MotionGraph _rivu = null!;

    Reward _reward;
    float _amountAngle;
    Tween? _turning;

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
        _articleAmount.Value = $"×{prize.Amount:N0}";
    }

    /// <summary>
    /// Turns the amount so that it stands upright where the segment comes to rest: in the lower half of the wheel, a 6 would be read as a 9.
    /// </summary>
    /// <param name="wheelAngle">The degrees by which the wheel will be turned then.</param>
    public void KeepReadable(float wheelAngle, float time)
    {
        bool isBelow = MathF.Cos(float.DegreesToRadians(WinningAngle - wheelAngle)) < -TurningDepth;
        _turning?.Kill();
        _turning = Tween.Value(_amountAngle, isBelow ? 180 : 0, time, TurnAmount).On(this);
    }

    void TurnAmount(float angle) => _articleAmount.Transform.LocalRotation =
        Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(_amountAngle = angle));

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

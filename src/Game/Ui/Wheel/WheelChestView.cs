namespace Hollowmere.Ui;

/// <summary>The chest that every spin fills a little.</summary>
public sealed class WheelChestView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Image _chestRewardImage = null!;
    [Wire, Plays("Pulse")] MotionGraph _chestRivu = null!;
    [Wire] ProgressBarFillAmountComponent _progressBar = null!;
    [Wire] Text _missingText = null!;
    [Wire] ButtonBehaviour _claimButton = null!;

    /// <param name="wheel">The wheel that the chest belongs to.</param>
    /// <param name="claim">Opens the chest. It is null while that isn't possible, however full the chest is.</param>
    public void Init(LuckyWheelData wheel, Action? claim)
    {
        var (progress, needed) = (wheel.ChestProgress, wheel.Definition.ChestRequirement);
        if (wheel.Definition.Reward.First(ItemCategory.Container) is { } box)
            Context.Assets.LoadSprite(_chestRewardImage, box.GetVisuals(Context).SpriteId);
        _progressBar.OnFullProgress = () => _chestRivu.Send("Pulse");
        _progressBar.SetProgress(progress, needed);
        _missingText.Value = LocalizationProvider.SmartTranslate("wheel.more", Math.Max(0, needed - progress));
        _claimButton.Object.Active = wheel.IsChestClaimable();
        _claimButton.Init(claim).SetEnabled(claim != null);
    }
}

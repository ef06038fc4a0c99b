namespace Hollowmere.Ui;

/// <summary>A toast: it slides in, can be clicked, and goes by itself.</summary>
public abstract class FloatingNotificationView : OrvelKestraBehavior<PresentationContext>
{
    const float DefaultDuration = 5;

    [Wire] Button _button = null!;
    [Wire, Plays("Show Hide")] MotionGraph _rivu = null!;

    public void Init(FloatingNotificationData data, Action? onClick)
    {
        _button.SetOnClickListener(() =>
        {
            Hide();
            Context.EventTracking.Send(new FloatingNotificationEvent("clicked", data.Type));
            onClick?.Invoke();
        });
        _rivu.StopAndSendEvent("Show");
        OnInit(data);
        Context.EventTracking.Send(new FloatingNotificationEvent("presented", data.Type));
        ScheduleOnce(
            Hide, Context.Definitions.GetSetting("floating_notification", GameSettingKey.DisplayDuration).Get(DefaultDuration));
    }

    protected abstract void OnInit(FloatingNotificationData data);

    /// <summary>Removes the toast when a popup covers it, since nothing would end it behind the popup.</summary>
    protected override void WhenDisabled() => _button.SetActive(false);

    void Hide()
    {
        Unschedule(Hide);
        _rivu.StopAndSendEvent("Hide");
    }
}

/// <summary>Shows the progress towards the next reward of a challenge.</summary>
public sealed class ChallengeFloatingNotificationView : FloatingNotificationView
{
    const float ProgressDuration = 3;

    [Wire] Image _challengeIcon = null!, _rewardIcon = null!;
    [Wire] Slider _progressSlider = null!;
    [Wire] Text _progressText = null!, _nameText = null!;

    Tween? _filling;

    protected override void OnInit(FloatingNotificationData data)
    {
        if (data is not ChallengeFloatingNotificationData(var challenge, var milestone)) return;
        Context.Assets.LoadSprite(_challengeIcon, challenge.Definition.Presentation?.HudSpriteId);
        _nameText.Value = challenge.Definition.Presentation?.WindowTitleLoca.Translate() ?? "";
        var reward = milestone.GetCurrentReward(out bool isPassed)?.Reward ?? default;
        _rewardIcon.SetActive(!reward.IsEmpty());
        if (!reward.IsEmpty()) Context.Assets.LoadSprite(_rewardIcon, reward[0]);

        _filling?.Kill();
        (_progressSlider.Value, _progressText.Value) = (1, "");
        if (isPassed) return;
        float before = milestone.GetPreviousRewardMark(), mark = milestone.GetCurrentRewardMark();
        _filling = Tween.Value(milestone.PreviousProgress, milestone.Progress, ProgressDuration, value =>
            (_progressSlider.Value, _progressText.Value) = ((value - before) / (mark - before), $"{value:N0}/{mark:N0}")).Ease(Ease.QuadOut)
                .On(this);
    }
}

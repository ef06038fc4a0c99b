namespace Hollowmere.Ui;

public enum ClaimState { Unclaimed, Ready, Claimed }

/// <summary>One day of the daily reward: its main prize in large, the other items in small.</summary>
public sealed class DailyRewardDayView : OrvelKestraBehavior<PresentationContext>
{
    const float CountingTime = 2;

    [Wire] Text _title = null!;
    [Wire] Image _picture = null!;
    [Wire] Text _articleAmount = null!;
    [Wire] SceneObject _extra = null!;
    [Wire] Image _extraPicture = null!;
    [Wire] Text _extraAmount = null!;
    [Wire] StateMachineComponent _stateMachine = null!;
    [Wire, Plays("Unclaimed Ready Claimed")] MotionGraph _rivu = null!;

    Reward _initialReward;

    public void Init(Reward reward, ClaimState state, string title)
    {
        (_initialReward, _title.Value) = (reward, title);
        _stateMachine.SetState($"{state}");
        _rivu.StopAndSendEvent($"{state}");
        _extra.Active = reward.Count > 1 && state != ClaimState.Claimed;
        if (reward.IsEmpty()) return;
        Context.Assets.LoadSprite(_picture, reward[0].GetVisuals(Context).SpriteId);
        if (_extra.Active) Context.Assets.LoadSprite(_extraPicture, reward[1].GetVisuals(Context).SpriteId);
        ShowAmounts(times: 1);
    }

    public void MakeItDouble() => Tween.Value(1, 2, CountingTime, ShowAmounts).Ease(Ease.QuadOut).On(this);

    public void AnimateCollect(int times)
    {
        foreach (var item in _initialReward)
            if (item.Id == ItemCategory.Article)
                Context.ItemAnimator.AnimateCollect(item.WithAmount(item.Amount * times), Transform.Center);
    }

    void ShowAmounts(float times)
    {
        string AmountOf(int index) => $"{MathF.Ceiling(_initialReward[index].Amount * times):N0}";

        _articleAmount.Value = AmountOf(0);
        if (_extra.Active) _extraAmount.Value = $"+{AmountOf(1)}";
    }
}

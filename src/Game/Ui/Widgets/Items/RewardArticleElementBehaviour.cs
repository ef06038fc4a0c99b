namespace Hollowmere.Ui;

/// <summary>An item of a reward whose amount counts up if the reward is doubled.</summary>
public sealed class RewardArticleElementBehaviour : ItemView
{
    Tween? _counting;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        _counting?.Kill();
        base.Init(item, textColor, backgroundColor);
    }

    /// <summary>Lets the amount of a doubled article count up from the half.</summary>
    /// <param name="time">How long that takes, in seconds.</param>
    public void CountDoubled(float time)
    {
        if (Item.Id == ItemCategory.Article)
            _counting = Tween.Value(Gained.Amount / 2f, Gained.Amount, time, amount => ShowAmount((int)MathF.Ceiling(amount)))
                .Ease(Ease.QuadOut).On(this);
    }
}

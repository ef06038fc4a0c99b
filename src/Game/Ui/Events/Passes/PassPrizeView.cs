namespace Hollowmere.Ui;

/// <summary>One of many things that a pass leads to. An engine, for which most passes are bought, can be looked at.</summary>
public sealed class PassPrizeView : ItemView
{
    [Wire] Button _button = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        _button.SetOnClickListener(() => item.TryShowTrain(Context, onTurntableClosed: null));
    }
}

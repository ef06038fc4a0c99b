namespace Corvane.Common.UxLibrary;

/// <summary>An icon with a text or an amount beside it.</summary>
public abstract class BaseIconTextComponent : BaseUIComponent
{
    [Wire] Text _text = null!;

    [Wire]
    public Image Icon { get; private set; } = null!;

    public string Text { set => _text.Value = value; }

    /// <summary>The .NET format of the amount.</summary>
    public string AmountFormat { get; set; } = "{0:N0}";

    public int Amount
    {
        get;
        set
        {
            field = value;
            Text = string.Format(CultureInfo.CurrentCulture, AmountFormat, value);
        }
    }
}

/// <summary>The component of an <c>Amount</c>, a <c>Chip</c> and a <c>HeaderPill</c>.</summary>
public sealed class BasicIconTextComponent : BaseIconTextComponent;

/// <summary>An icon with an amount that counts to its new value.</summary>
public sealed class IconTextComponent : BaseIconTextComponent
{
    /// <summary>Moves <see cref="BaseIconTextComponent.Amount"/> to <c>$toValue</c>.</summary>
    [Wire, Plays($"{RivuEventNames.PLAY_CHANGE_ANIMATION} Reset")] MotionGraph _rivuController = null!;

    bool _isSeen;

    /// <summary>Counts from the amount that is seen to a new one. If none has been seen yet, the new one appears at once.</summary>
    public void SetAmountAnimated(int toValue)
    {
        if (!_isSeen || !Object.ActiveInTree) SetAmountImmediately(toValue);
        else
        {
            _rivuController.SetVariable("toValue", toValue);
            _rivuController.StopAndSendEvent(RivuEventNames.PLAY_CHANGE_ANIMATION);
        }
    }

    public void SetAmountImmediately(int amount)
    {
        _rivuController.StopAndSendEvent("Reset");
        (Amount, _isSeen) = (amount, true);
    }

    protected override void WhenDisabled() => _isSeen = false;
}

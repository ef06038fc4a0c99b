namespace Corvane.Common.UxLibrary;

/// <summary>The amount of a resource, with a plus if the player can get more of the resource somewhere.</summary>
public sealed class DisplayAddResourceComponent : BaseUIComponent
{
    /// <summary>The button that takes the clicks. It can be the plus or the whole counter.</summary>
    [Wire] Button? _plusButton;
    [Wire] UiRect? _plus;

    [Wire]
    public IconTextComponent IconAmount { get; private set; } = null!;

    public void Initialize(int currentAmount, Action addAction)
    {
        IconAmount.SetAmountImmediately(currentAmount);
        _plusButton?.SetOnClickListener(addAction);
    }

    /// <summary>Counts to a new amount.</summary>
    public void SetAmount(int amount) => IconAmount.SetAmountAnimated(amount);

    public void ShowPlusButton() => _plus?.ActivateObject();
    public void HidePlusButton() => _plus?.DeactivateObject();
}

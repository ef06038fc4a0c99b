namespace Hollowmere.Ui;

/// <summary>Asks the player whether he means it, before another strategy sees to the payment.</summary>
/// <param name="context">The presentation.</param>
/// <param name="payment">Shows the price, too.</param>
/// <param name="question">Ready to be shown; null when there is no reason to ask, at the moment of the click.</param>
/// <param name="holds">Whether there is still something to ask about.</param>
public sealed class AskingStrategy(PresentationContext context, BuyButtonStrategy payment, Func<string?> question, Func<bool> holds)
    : BuyButtonStrategy(context)
{
    /// <summary>In articles; the button that agrees names it.</summary>
    public Article Price { get; init; }

    public override bool OverrideEnabledState => payment.OverrideEnabledState;

    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        payment.Init(button);
    }

    public override void Dispose()
    {
        payment.Dispose();
        base.Dispose();
    }

    public override void Refuse() => payment.Refuse();

    public override void OnButtonClick(Action<bool> onClick)
    {
        if (Context.Settings.ConfirmsPaymentOf(Price) || question() is not { } asked) payment.OnButtonClick(onClick);
        else Context.Popups.Open(new ConfirmationParameters(
            new BasicConfirmationStrategy(asked) { Subject = Button?.GetInParents<ISubjectCard>()?.Subject, Holds = holds, Price = Price },
            () => payment.OnButtonClick(onClick), () => onClick(false)));
    }
}

namespace Hollowmere.Ui;

/// <summary>Asks the player for confirmation, before another strategy handles the payment.</summary>
/// <param name="payment">The strategy that handles the payment and shows the price.</param>
/// <param name="question">Returns the translated question at the moment of the click; null if there is no reason to ask.</param>
/// <param name="holds">Whether the question still applies.</param>
public sealed class AskingStrategy(PresentationContext context, BuyButtonStrategy payment, Func<string?> question, Func<bool> holds)
    : BuyButtonStrategy(context)
{
    /// <summary>The price in articles, which is shown on the button that confirms.</summary>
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

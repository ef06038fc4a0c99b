namespace Hollowmere.Ui;

/// <summary>Pays with bonus coins. Only the server can take the coins, so the button waits for its answer.</summary>
/// <param name="isMatch">Whether a transaction belongs to this offer.</param>
/// <param name="price">In bonus coins.</param>
/// <param name="isAvailable">Whether the offer can be bought, apart from the price.</param>
public sealed class BonusCoinsStrategy(
    PresentationContext context, Predicate<TransactionData> isMatch, Price price, Func<bool>? isAvailable = null)
    : BuyButtonStrategy(context)
{
    bool HasEnough => Context.GetModel<IBonusCoinsModel>().BalanceAmount >= price.Article.Amount;

    public override void Init(BuyButtonBehaviour button)
    {
        base.Init(button);
        button.SetStyle(ButtonStyle.Secondary);
        UpdateButtonState();
        UpdateOn<BonusCoinsEvents.OnBalanceUpdated>();
        UpdateOn<BonusCoinsEvents.OnPendingStatusUpdated>();
        UpdateOn<BonusCoinsEvents.OnTransactionCreated>();
        UpdateOn<BonusCoinsEvents.OnTransactionUpdated>();
        UpdateOn<BonusCoinsEvents.OnTransactionConsumed>();
    }

    /// <summary>Tells a player with too few coins how to earn them.</summary>
    public override void Refuse()
    {
        if (!HasEnough) Context.Notifications.ShowTranslated("article.42.description");
    }

    public override void OnButtonClick(Action<bool> onClick)
    {
        onClick(true);
        UpdateButtonState();
    }

    void UpdateOn<TEvent>() where TEvent : IEvent => RegisterEvent<TEvent>(_ => UpdateButtonState());

    void UpdateButtonState()
    {
        if (!Button.Alive()) return;
        var coins = Context.GetModel<IBonusCoinsModel>();
        bool isWaiting = coins.HasPendingTransaction || coins.GetTransaction(one => !one.IsClaimed && isMatch(one)) != null;
        if (isWaiting) Button.SetContent("GUI383".Translate());
        else
            Button.SetContent(
                MerrowFormatUtils.FormatArticle(price.Article),
                Context.Definitions.Get<ArticleDefinition>(Articles.OrvelCoins).SpriteId);
        Button.SetEnabled(!isWaiting && HasEnough && isAvailable?.Invoke() != false);
    }
}

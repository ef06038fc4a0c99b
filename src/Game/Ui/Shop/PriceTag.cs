namespace Hollowmere.Ui;

/// <summary>What a buy button of the shop needs to know about something that is for sale, whatever it is paid with.</summary>
/// <param name="Price">Money, a video, coins, an article or nothing.</param>
/// <param name="IsAvailable">Whether it can be bought, apart from the price and the waiting time.</param>
public readonly record struct PriceTag(Price Price, Func<bool> IsAvailable)
{
    /// <summary>A green button, or a pale one with a red price if the player has too little.</summary>
    const string AffordableStyle = "Price";

    /// <summary>When it can be bought. Until then, the button shows a countdown.</summary>
    public DateTime AvailableFrom { get; init; }

    public int VideoRewardId { get; init; }
    public ClaimButtonType ClaimType { get; init; } = ClaimButtonType.Free;

    /// <summary>
    /// Returns a question that the player has to confirm before paying, or null. It is for purchases that they may regret, and is asked
    /// even if payments need no confirmation otherwise.
    /// </summary>
    public Func<string?>? Question { get; init; }

    /// <summary>For a price in bonus coins: whether a transaction pays for this purchase.</summary>
    public Predicate<TransactionData> IsTransaction { get; init; } = static _ => false;

    /// <param name="button">Shows the price.</param>
    /// <param name="buy">Called when the player has agreed to pay.</param>
    /// <param name="refuse">Called when the player clicks although they can't pay.</param>
    public void Show(BuyButtonBehaviour button, Action buy, Action? refuse)
    {
        var context = button.Context;
        var strategy = CreateStrategy(context);
        if (Question != null)
            strategy = new AskingStrategy(context, strategy, Question, IsAvailable)
            {
                Price = Price.IsArticle() && !Price.IsOrvelCoins() ? Price.Article : default,
            };
        var price = Price;
        button.Init(strategy, buy, () => { if (!TryInviteToAccount(price, context)) refuse?.Invoke(); });
        bool isOnSale = IsAvailable() && AvailableFrom <= context.ServerTime;
        button.SetStyle(Price.IsVideo() && context.HasSkipAd() ? ButtonStyle.Boosted
            : Price.IsArticle() && isOnSale ? AffordableStyle
            : ButtonStyle.Primary);
    }

    /// <summary>Shows a text instead of a price, on a disabled button.</summary>
    /// <param name="refuse">Called when the player clicks the button all the same.</param>
    public static void ShowClosed(BuyButtonBehaviour button, string locaKey, Action? refuse = null)
    {
        button.Init(ButtonStyle.Primary, null, refuse);
        button.SetContent(locaKey.Translate());
        button.Disable();
    }

    /// <summary>Leads the player to the account that they need for this price. Returns false if they need none.</summary>
    public static bool TryInviteToAccount(Price price, PresentationContext context)
    {
        if (price.IsInAppPurchase() && context.GetModel<IPlayerModel>().IsGuest())
            context.Popups.Open(new GuestPlayParameters("GUI1720"));
        else if (price.IsOrvelId() && !context.GetModel<IGameModel>().HasOrvelIdRegistered)
            context.Popups.Open(new OrvelIdPromotionParameters("GUI1488"));
        else return false;
        return true;
    }

    BuyButtonStrategy CreateStrategy(PresentationContext context)
    {
        var isAvailable = IsAvailable;
        if (Price.ReferenceId is { } product)
            return new InAppStrategy(context, product, () => isAvailable() && !context.GetModel<IPlayerModel>().IsGuest());
        if (Price.IsOrvelCoins()) return new BonusCoinsStrategy(context, IsTransaction, Price, IsAvailable);
        if (Price.IsOrvelId()) return new OrvelIdStrategy(context, AvailableFrom);
        if (Price.IsFree() || Price.Article.Id == SpecialOfferQuestionnaireModule.Demographic)
            return new ClaimStrategy(context, AvailableFrom, ClaimType, showTimer: true, IsAvailable);
        if (!Price.IsVideo())
            return new BuyWithArticlesStrategy(
                new(context, Price.Article, IsAvailable) { AvailableFrom = AvailableFrom, Question = Question });
        bool skips = context.HasSkipAd();
        return new VideoStrategy(
            new(VideoRewardId, AvailableFrom, false, IsAvailable, context, null, (skips ? "GUI196" : "GUI040").Translate())
            {
                HideAdButton = skips,
            });
    }
}

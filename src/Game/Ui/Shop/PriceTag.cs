namespace Hollowmere.Ui;

/// <summary>What a button of the shop must know to sell something, in whatever it is paid.</summary>
/// <param name="Price">Money, a video, coins, an article or nothing.</param>
/// <param name="IsAvailable">Whether it can be had beside the price and the wait.</param>
public readonly record struct PriceTag(Price Price, Func<bool> IsAvailable)
{
    /// <summary>Green, or pale with a red price for a player who has too little.</summary>
    const string AffordableStyle = "Price";

    /// <summary>Until then the button counts down.</summary>
    public DateTime AvailableFrom { get; init; }

    public int VideoRewardId { get; init; }
    public ClaimButtonType ClaimType { get; init; } = ClaimButtonType.Free;
    public BuyWithArticlesOptions Options { get; init; }

    /// <summary>Where the player may regret it when he clicks: he is asked this before he pays, also when nothing else is asked.</summary>
    public Func<string?>? Question { get; init; }

    /// <summary>For a price in bonus coins.</summary>
    public Predicate<TransactionData> IsTransaction { get; init; } = static _ => false;

    /// <param name="button">Shows the price.</param>
    /// <param name="buy">When the player has agreed to pay.</param>
    /// <param name="refuse">When he clicks although he cannot.</param>
    public void Show(BuyButtonBehaviour button, Action buy, Action? refuse)
    {
        var context = button.Context;
        var strategy = CreateStrategy(context);
        if (Question != null)
            strategy = new AskingStrategy(context, strategy, Question, IsAvailable)
            {
                Price = Price.IsArticle() && !Price.IsOrvelCoins() ? Price.Article : default,
            };
        button.Init(strategy, buy, refuse);
        bool isOnSale = IsAvailable() && AvailableFrom <= context.ServerTime;
        button.SetStyle(Price.IsVideo() && context.HasSkipAd() ? ButtonStyle.Boosted
            : Price.IsArticle() && isOnSale ? AffordableStyle
            : ButtonStyle.Primary);
    }

    /// <summary>A word in place of a price, on a button that does nothing.</summary>
    public static void ShowClosed(BuyButtonBehaviour button, string locaKey)
    {
        button.Init(ButtonStyle.Primary, null);
        button.SetContent(locaKey.Translate());
        button.Disable();
    }

    BuyButtonStrategy CreateStrategy(PresentationContext context)
    {
        if (Price.ReferenceId is { } product) return new InAppStrategy(context, product, IsAvailable);
        if (Price.IsOrvelCoins()) return new BonusCoinsStrategy(context, IsTransaction, Price, IsAvailable);
        if (Price.IsOrvelId()) return new OrvelIdStrategy(context, AvailableFrom);
        if (Price.IsFree() || Price.Article.Id == DemographicQuestionnaireParameters.Demographic)
            return new ClaimStrategy(context, AvailableFrom, ClaimType, showTimer: true, IsAvailable);
        if (!Price.IsVideo())
            return new BuyWithArticlesStrategy(
                new(context, Price.Article, IsAvailable, Options) { AvailableFrom = AvailableFrom, Question = Question });
        bool skips = context.HasSkipAd();
        return new VideoStrategy(
            new(VideoRewardId, AvailableFrom, false, IsAvailable, context, null, (skips ? "GUI196" : "GUI040").Translate())
            {
                HideAdButton = skips,
            });
    }
}

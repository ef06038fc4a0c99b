namespace Hollowmere.Ui;

/// <summary>How much of a good the player has, and buttons to throw it away; or how much is missing, and its price.</summary>
public sealed class ArticleInfoModule : OrvelKestraBehavior<PresentationContext>
{
    const int Ten = 10, Added = 100;

    [Wire] Text _headerText = null!;
    [Wire] Text _amountText = null!;
    [Wire] Image _iconImage = null!;
    [Wire] Image _ground = null!;
    [Wire] UiRect _sellButtonsParent = null!;
    [Wire] ButtonBehaviour _sellOneButton = null!;
    [Wire] ButtonBehaviour _sellTenButton = null!;
    [Wire] ButtonBehaviour _sellAllButton = null!;
    [Wire] ButtonBehaviour _addButton = null!;
    [Wire] BuyButtonBehaviour _buyButton = null!;

    ArticleParameters _parameters;
    Action<int> _sell = null!;

    MissingArticles? Missing => Context.GetModel<IWarehouseModel>().GetMissingPurchasableArticles(_parameters.Article);

    /// <param name="showOwned">Whether to show what the player has, not what is missing.</param>
    /// <param name="sell">Called with the amount that the player wants to throw away.</param>
    /// <param name="add">Called with the amount that a developer wants to have in addition.</param>
    public void Init(ArticleParameters parameters, ArticleDefinition definition, bool showOwned, Action<int> sell, Action<int> add)
    {
        (_parameters, _sell) = (parameters, sell);
        var missing = Missing;
        int amount = !showOwned ? missing?.Articles?.FirstOrDefault().Amount ?? 0
            : parameters.ArticleContext == ArticleContext.Track ? parameters.Article.Amount
            : Context.GetModel<IWarehouseModel>().GetAmount(definition.Id);
        _headerText.Value = (showOwned ? LocaKeys.YouOwn : "GUI1747").Translate();
        _amountText.Value = $"{amount:N0}";
        Context.Assets.LoadSprite(_iconImage, definition);
        _ground.ShowGround(definition.Id, Context);
        _buyButton.SetActive(!showOwned);
        if (!showOwned && missing is { IsValid: true } lacking) InitBuyButton(lacking);
        bool isWanted = !parameters.ForceOwnedContent && !Context.GetModel<IWarehouseModel>().HasEnough(parameters.Article);
        _sellButtonsParent.SetActive(showOwned && !isWanted && definition.Category != ArticleCategory.Special && !IsInLesson());
        InitSellButton(_sellOneButton, 1, amount);
        InitSellButton(_sellTenButton, amount < 2 ? Ten : Math.Min(amount, Ten), amount < 2 ? 0 : amount);
        InitSellButton(_sellAllButton, amount, amount);
        _sellAllButton.SetContent("article.all".Translate());
        _sellAllButton.SetActive(Context.Settings.IsDevelopmentMode);
        _addButton.Init(() => add(Added)).SetContent($"+{Added}");
        _addButton.SetActive(Context.Settings.IsDevelopmentMode);
    }

    /// <summary>Whether the player is in the first lessons. They can't throw away goods then, since they are about to need them.</summary>
    bool IsInLesson() => Context.InStationReworkTutorial();

    void InitSellButton(ButtonBehaviour button, int amount, int owned)
    {
        button.Init(() => _sell(amount));
        button.SetContent($"−{amount}");
        button.DisabledAction = () => Context.Notifications.ShowTranslated("article.none_left");
        button.SetEnabled(!_parameters.IsReadOnly && owned >= Math.Max(amount, 1));
    }

    void InitBuyButton(MissingArticles missing) => _buyButton.Init(
        new BuyWithArticlesStrategy(
            new(Context, missing.GemPrice, null, BuyWithArticlesOptions.IgnoreGemConfirmation | BuyWithArticlesOptions.BuyMissing)
                { Style = ButtonStyle.Secondary }),
        () => Context.PaymentConfirmationManager.PayForAction(
            missing.GemPrice, OnPurchaseConfirmed,
            subject: Subject.Of(Context.Definitions.Get<ArticleDefinition>(_parameters.Article.Id))
                with { Reward = new(missing.Articles ?? []) },
            holds: () => Missing?.GemPrice == missing.GemPrice));

    void OnPurchaseConfirmed()
    {
        if (Missing is not { IsValid: true, Articles: [var article, ..] }) return;
        var purchase = new PurchaseArticleForGemsInput(article.Id, article.Amount, _parameters.ArticleContext);
        if (Context.ValidateCommand(purchase).IsFail) return;
        Context.ProcessCommand(purchase);
        Context.Popups.Close<ArticlePopup>();
    }
}

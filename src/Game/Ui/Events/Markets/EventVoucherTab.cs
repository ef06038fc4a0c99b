namespace Hollowmere.Ui;

/// <summary>Sells a box that contains a small market, which the server draws at random.</summary>
public sealed class EventVoucherTab : EventTab
{
    [Wire] EventBanner _banner = null!;
    [Wire] ContractorSkeleton _contractor = null!;
    [Wire] Text _titleText = null!;
    [Wire] Text _descriptionText = null!;
    [Wire] Image _boxBody = null!, _boxTop = null!;
    [Wire] ArticlePanel _articlePanel = null!;
    [Wire] BuyButtonBehaviour _purchaseButton = null!;
    [Wire] Button _openButton = null!;

    /// <summary>The box itself. A click on it does the same as the button that is shown.</summary>
    [Wire] Button _presentButton = null!;
    [Wire] Button _infoButton = null!;

    /// <summary>What a box may hold, the best first.</summary>
    [Wire] UiRect _inside = null!;
    [Wire] RewardView _prizes = null!;
    [Wire, Plays("Purchasable PurchaseVoucher Purchased Reset", Reports = "VoucherPurchased")] MotionGraph _rivu = null!;

    VoucherDefinition? _voucher;

    PresentationDataDefinition Presentation => Context.Definitions.Get<PresentationDataDefinition>(_voucher!.PresentationDataId);

    /// <summary>The market of a box that is paid, and from which nothing was chosen yet; null if there is none.</summary>
    MarketData? OpenMarket =>
        Context.GetModel<IMarketModel>().GetById(Context.GetModel<IVoucherModel>().Get(_voucher!.Id)?.MarketId) is { } market
        && market.IsPurchasable(Context.ServerTime) == PurchasableState.OK ? market : null;

    public override void Init(EventData data)
    {
        base.Init(data);
        _voucher = Context.Definitions.Find<VoucherDefinition>(data.Definition.VoucherId);
        if (_voucher != null) (ButtonIconSpriteId, ButtonTextLocaKey) = (Presentation.HudSpriteId, Presentation.WindowTitleLoca ?? "");
    }

    public override bool HasContent() => _voucher != null && Event.Activity.HasStarted(Context.ServerTime);

    protected override void OnShow()
    {
        _banner.Init(Presentation);
        _contractor.Init(Context.Definitions.Find<ContractorDefinition>(Presentation.ContractorId));
        _titleText.Value = Presentation.WindowTitleLoca.Translate();
        _descriptionText.Value = Presentation.DescriptionBodyLoca.Translate();
        Context.Assets.LoadSprite(_boxBody, _voucher!.BoxBodySpriteId);
        Context.Assets.LoadSprite(_boxTop, _voucher.BoxTopSpriteId);
        _articlePanel.Init(_voucher.Price.Id);
        ShowChances(Context.Definitions.Get<MarketDefinition>(_voucher.MarketDefinitionId).DropChances);
        InitButtons();
        bool canPay = Context.GetModel<IWarehouseModel>().HasEnough(_voucher.Price);
        _rivu.StopAndSendEvent(OpenMarket != null ? "Purchased" : canPay ? "Purchasable" : "Reset");
        if (IsOpening && canPay) ScheduleOnNextTick(ShowMarket);
        _rivu.Listen("VoucherPurchased", () => Context.ProcessCommand(new PurchaseVoucherInput(_voucher.Id)), alone: true);
        ShowAgainOn<MarketEvents.OnMarketSoldOut>();
        ShowAgainOn<OnVoucherReceived>(_ => ShowMarket());
    }

    void ShowChances(WeightedReward chances)
    {
        _inside.SetActive(!chances.IsEmpty());
        _prizes.Init(new(chances.OrderBy(static item => item.Weight)));
        _infoButton.SetActive(!chances.IsEmpty());
        _infoButton.SetOnClickListener(() => Context.Popups.Open(new DropChanceParameters(chances)));
    }

    void InitButtons()
    {
        _openButton.SetActive(OpenMarket != null);
        _openButton.SetOnClickListener(ShowMarket);
        _presentButton.SetOnClickListener(OpenMarket != null ? ShowMarket : _purchaseButton.Get<Button>()!.Click);
        _purchaseButton.SetActive(OpenMarket == null);
        _purchaseButton.Init(new BuyWithArticlesStrategy(new(Context, _voucher!.Price)), () =>
        {
            _purchaseButton.Clear();
            _purchaseButton.Disable();
            _rivu.StopAndSendEvent("PurchaseVoucher");
        });
    }

    void ShowMarket()
    {
        if (OpenMarket is { } market)
            Context.Popups.Open(new MarketParameters(
                market, Presentation.WindowTitleLoca, Presentation.DescriptionTitleLoca, _voucher!.BoxBodySpriteId,
                () => Popup.OnReopen(TabId)) { DescriptionAlignment = Align.Center });
    }
}

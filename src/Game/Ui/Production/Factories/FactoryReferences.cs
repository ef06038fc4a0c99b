namespace Hollowmere.Ui;

/// <summary>The parts of the factory popup.</summary>
[Wire]
public sealed class FactoryReferences
{
    public Text NameText { get; private set; } = null!;
    public Image BuildingImage { get; private set; } = null!;
    public Image TopBackgroundImage { get; private set; } = null!;
    public FactoryPager Navigation { get; private set; } = null!;
    public Button CloseButton { get; private set; } = null!;

    public ProductionPanel ProductionPanel { get; private set; } = null!;
    public OrderRow Orders { get; private set; } = null!;
    public Text OrdersText { get; private set; } = null!;
    public FinishedOrderRow FinishedOrders { get; private set; } = null!;
    public Text FinishedOrdersText { get; private set; } = null!;
    public ButtonBehaviour UpgradeButton { get; private set; } = null!;

    public ProductButton ProductButtonPrefab { get; private set; } = null!;
    public UiRect ProductButtonsParent { get; private set; } = null!;

    public ProductTooltip ProductTooltip { get; private set; } = null!;

    /// <summary>All that a locked factory does not show.</summary>
    public List<UiRect> WorkHolders { get; private set; } = [];
    public UiRect LockedHolder { get; private set; } = null!;
    public Text UnavailableText { get; private set; } = null!;

    /// <summary>For what opens it and has been earned: the way there.</summary>
    public Button RewardButton { get; private set; } = null!;

    /// <summary>To the track on which it is still to be earned.</summary>
    public Button TrackButton { get; private set; } = null!;

    /// <summary>What it will make.</summary>
    public RewardView Goods { get; private set; } = null!;

    /// <summary>What opens it before its time.</summary>
    public SpecialOfferPackView FactoryOffer { get; private set; } = null!;
}

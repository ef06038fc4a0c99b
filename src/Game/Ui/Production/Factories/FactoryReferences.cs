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
    public PriceLook UpgradePrice { get; private set; } = null!;

    public ProductButton ProductButtonPrefab { get; private set; } = null!;
    public UiRect ProductButtonsParent { get; private set; } = null!;

    public ProductTooltip ProductTooltip { get; private set; } = null!;

    /// <summary>The parts that are hidden while the factory is locked.</summary>
    public List<UiRect> WorkHolders { get; private set; } = [];
    public UiRect LockedHolder { get; private set; } = null!;
    public Text UnavailableText { get; private set; } = null!;

    /// <summary>Leads to the reward that unlocks the factory, if the player has already earned it.</summary>
    public Button RewardButton { get; private set; } = null!;

    /// <summary>Leads to the track on which that reward can still be earned.</summary>
    public Button TrackButton { get; private set; } = null!;

    /// <summary>The products that a locked factory will make.</summary>
    public RewardView Goods { get; private set; } = null!;

    /// <summary>The offer that unlocks the factory early.</summary>
    public SpecialOfferPackView FactoryOffer { get; private set; } = null!;
}

namespace Hollowmere.Ui;

/// <summary>Defines how the tiers of a pass look, and which rewards are never used to advertise a pass.</summary>
[Wire]
public sealed class EventPassSettings : DataAsset
{
    RewardPassData _freePass = new(), _premiumPass = new(), _deluxePass = new();
    List<BlacklistEntry> _blacklist = [];

    /// <summary>The colours of a pass without a deluxe tier.</summary>
    public Color LegacyHeaderColor { get; private set; }
    public GradientData LegacyBackgroundGradient { get; private set; }

    public RewardPassData RewardPass(RewardPassType type) => type switch
    {
        RewardPassType.Deluxe => _deluxePass,
        RewardPassType.Premium => _premiumPass,
        _ => _freePass,
    };

    public string HeaderLocaKey(RewardPassType type) => RewardPass(type).HeaderLocaKey;
    public string PassTypeLocaKey(RewardPassType type) => RewardPass(type).PassTypeLocaKey;
    public Color HeaderColor(RewardPassType type) => RewardPass(type).HeaderColor;

    /// <param name="type">The tier that the player has.</param>
    /// <param name="minimum">The lowest tier whose colours may be used.</param>
    public GradientData BackgroundGradient(RewardPassType type, RewardPassType minimum) =>
        RewardPass(type > minimum ? type : minimum).BackgroundGradient;

    public bool IsBlacklisted(Item item) => _blacklist.Exists(entry => entry.Category == item.Id && entry.Id == item.Value);

    /// <summary>The look of one tier.</summary>
    [Wire]
    public sealed class RewardPassData
    {
        /// <summary>The heading of what the tier brings. {0} is the name of the pass.</summary>
        [LocaKey] public string HeaderLocaKey { get; private set; } = "";

        /// <summary>Says that the player has the tier.</summary>
        [LocaKey] public string PassTypeLocaKey { get; private set; } = "";
        public GradientData BackgroundGradient { get; private set; }
        public Color HeaderColor { get; private set; }
    }

    [Wire]
    public sealed class BlacklistEntry
    {
        public ItemCategory Category { get; private set; }

        /// <summary>The id of the article, or of whatever else the category contains.</summary>
        public int Id { get; private set; }
    }
}

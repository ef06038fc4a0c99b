using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

public sealed class SpecialOfferNameModule : SpecialOfferPackModule
{
    [Wire] Text? _nameText, _descriptionText;

    /// <summary>
    /// Whether the texts have the pack's colour. That is meant for texts on the card's paper; over a picture they may not be legible.
    /// </summary>
    [Wire] bool _colorizeName, _colorizeDescription;

    /// <summary>Shows the name and the description. A pack without a name is named after its first item.</summary>
    protected override void OnInit()
    {
        var pack = Pack.Definition;
        string? name = string.IsNullOrEmpty(pack.NameLocaKey) && pack.Reward is [var first, ..]
            ? first.GetVisuals(Context).Name
            : pack.NameLocaKey;
        _nameText?.Value = Context.AppendDebugId(name.Translate(), pack.Id);
        _descriptionText?.Value = pack.DescriptionLocaKey.TranslateOrDefault();
        if (_colorizeName) _nameText?.Color = pack.UiTextColor;
        if (_colorizeDescription) _descriptionText?.Color = pack.UiTextColor;
    }
}

/// <summary>Colours the field behind the picture. It comes before the modules that know a better colour, such as that of a train.</summary>
public sealed class SpecialOfferVerticalGradientModule : SpecialOfferPackModule
{
    [Wire] Image _backgroundColorImage = null!;

    protected override void OnInit() => _backgroundColorImage.Shade(Pack.Definition.UiBackgroundColor);
}

/// <summary>Shows how many packs are left.</summary>
public sealed class SpecialOfferAvailabilityModule : SpecialOfferPackModule
{
    [Wire] UiRect _availabilityHolder = null!;
    [Wire] Text _availabilityText = null!;

    protected override void OnInit()
    {
        int count = Pack.Definition.AvailableCount;
        _availabilityHolder.SetActive(Pack.IsAvailable);
        _availabilityText.Value =
            count == ShopModel.Unlimited ? "GUI543".Translate() : ShopOfferUtils.DescribeLeft(count - Pack.PurchaseCount);
    }
}

public sealed class SpecialOfferBadgeModule : SpecialOfferPackModule
{
    [Wire] ShopOfferPackBadgeElement _valueBadge = null!;

    protected override void OnInit() =>
        _valueBadge.Init(Context.Definitions.Find<OfferPresentationDefinition>(Pack.Definition.OfferPresentationId), Pack.Definition);
}

public sealed class SpecialOfferRibbonModule : SpecialOfferPackModule
{
    [Wire] OfferRibbon _ribbon = null!;

    protected override void OnInit() =>
        _ribbon.Init(Context.Definitions.Find<OfferPresentationDefinition>(Pack.Definition.OfferPresentationId));
}

public sealed class SpecialOfferExpirationModule : SpecialOfferPackModule
{
    [Wire] UiRect _expiryHolder = null!;
    [Wire] CountdownBehaviour _expiry = null!;

    protected override void OnInit() => _expiryHolder.SetActive(_expiry.ShowExpiry(Offer.ExpiresAt));
}

/// <summary>All that the pack gives; for a subscription, all its deliveries together.</summary>
public sealed class SpecialOfferRewardModule : SpecialOfferPackModule
{
    [Wire] RewardView _rewards = null!;

    /// <summary>
    /// Says that the player gets the reward at once. It is hidden if there is none, since a pass may contain nothing but itself.
    /// </summary>
    [Wire] UiRect? _atOnce;

    /// <summary>Whether to leave out the train, because the card already shows it in large.</summary>
    [Wire] bool _hidesTrain;

    protected override void OnInit()
    {
        var all = Pack.Definition.GetWholeReward(Context);
        var pictured = _hidesTrain && all.Count > 1 ? all.FirstOrDefault(item => item.FindTrain(Context) != null) : Item.Empty;
        _rewards.Init(new Reward(all.Where(item => item != pictured)).Normalize());
        _atOnce.SetActiveSafe(_rewards.Elements.Count > 0);
    }
}

public sealed class SpecialOfferSubscriptionRewardModule : SpecialOfferPackModule
{
    [Wire] Text _descriptionText = null!;

    protected override void OnInit()
    {
        var pack = Pack.Definition;
        if (pack.SubscriptionRewardCount is not (> 0 and var days)) return;
        var daily = Context.GameModel.ScaleRewardByPlayerRegion(pack.SubscriptionReward)
            .Select(item => $"{item.Amount:N0} {item.GetVisuals(Context).SpriteId!.ToSpriteTag()}".NoBreak());
        _descriptionText.Value = "shop.subscription".Translate(days, string.Join("  ", daily));
    }
}

/// <summary>Shows the train that a pack contains, on a background in the colour of its rarity.</summary>
public sealed class SpecialOfferTrainModule : SpecialOfferPackModule
{
    [Wire] Image _offerImage = null!, _backgroundColorImage = null!;
    [Wire] Text? _nameText, _descriptionText;
    [Wire] ContainerRegionBadgeElement _regionBadge = null!;
    [Wire] ContainerPowerBadgeElement _powerBadge = null!;
    [Wire] TrainEraElement _era = null!;

    /// <summary>A train is long and low, so its square picture may be larger than others.</summary>
    [Wire] float _trainScale = 1.55f;

    protected override void OnInit()
    {
        var reward = Pack.Definition.Reward;
        var train = reward.FindTrain(Context);
        _era.Init(train);
        _offerImage.Transform.LocalScale = new(train == null ? 1 : _trainScale);
        if (train == null)
        {
            var container = reward.FindContainer(Context);
            _regionBadge.Init(reward.HasItems(ItemCategory.Article) ? null : container);
            _powerBadge.Init(container);
            return;
        }
        _regionBadge.Init(reward.HasItems(ItemCategory.Article) ? 0 : train.Region);
        _powerBadge.Init(train);
        Context.Assets.LoadSprite(_offerImage, train);
        _backgroundColorImage.Shade(train.Rarity.UiBackgroundColor);
        _nameText?.Value = train.NameLocaKey.Translate();
        _descriptionText?.Value = Describe(train, Context, "fleet.kind_in_lines");
    }

    /// <summary>Returns the kind of the train, or that the player already owns it, so that nobody buys a second one by mistake.</summary>
    public static string Describe(TrainDefinition train, PresentationContext context, string kindKey = "fleet.kind") =>
        context.GameModel.OwnsTrain(train.Id) ? "shop.owned".Translate() : train.GetKindText(kindKey);
}

/// <summary>A click on the picture shows the first thing of the pack more closely.</summary>
public sealed class SpecialOfferPreviewModule : SpecialOfferPackModule
{
    [Wire] Button _previewButton = null!;

    protected override void OnInit() => _previewButton.SetOnClickListener(() =>
    {
        if (Pack.Definition.Reward is [var first, ..]) Context.Popups.Open(new RewardVisualizationParameters(first));
    });
}

/// <summary>One stage of an offer whose packs are bought one after the other: done, open, or still locked.</summary>
public sealed class SpecialOfferStagedModule : SpecialOfferPackModule
{
    [Wire] Text _stageText = null!;
    [Wire] Image _offerImage = null!;

    /// <summary>The coupling between this stage and the next one. The last stage has none.</summary>
    [Wire] UiRect? _coupling;
    [Wire] StateMachineComponent _states = null!;

    public enum State { Available, Purchased, Locked }

    protected override void OnInit()
    {
        var state = !Pack.IsAvailable ? State.Purchased : Offer.IsUnlocked(Pack) ? State.Available : State.Locked;
        _states.SetState(state.ToString());
        _offerImage.Effect = state == State.Purchased ? UiLook.Gray : UiLook.Plain;
        _stageText.Value = "GUI1036".Translate(Offer.Packs.TakeWhile(pack => pack != Pack).Count() + 1);
        _coupling.SetActiveSafe(Offer.Packs[^1] != Pack);
        if (state == State.Available)
            Context.ShopNotifications.MarkSeen(ShopNotification.EncodeStagedOfferNotificationId(Offer.Definition.Id));
    }
}

/// <summary>Plays an animation behind the picture.</summary>
public sealed class SpecialOfferFilmModule : SpecialOfferPackModule
{
    [Wire] VideoController _film = null!;

    protected override void OnInit()
    {
        string? name = Pack.Definition.OfferAnimatedAsset;
        var clip = string.IsNullOrEmpty(name) ? null : Context.Assets.LoadPrefab<Director>("OfferVideos/" + name);
        _film.SetActive(clip != null);
        if (clip != null) _film.Init(clip, play: true);
    }
}

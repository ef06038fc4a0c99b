/*
 * Picks an action by the kind of link and gives it the link's two parameters, which
 * AppsFlyerManager takes from deep_link_sub1 and deep_link_sub2. Most kinds are put into the
 * context's action queue; a reengagement code is handled at once, and the offer wall goes through
 * the scheduler first. What first means depends on the kind: a code, a message id, a questionnaire
 * id or an event id. Queued actions read models and features only when they run, so they see the
 * state of that moment.
 */
namespace Hollowmere.Services;

/// <summary>
/// A link that opens something in the game, as soon as the player is free. If the game has nothing for the link, that is only logged.
/// </summary>
sealed class DeepLink(PresentationContext context, string? first, string? second)
{
    /// <summary>The kind of links that continue a login.</summary>
    public const string Account = "orvelid";

    /// <summary>
    /// The delay given to the scheduler before the offer wall is tried although it wasn't available
    /// at first.
    /// </summary>
    const double OfferWallTimeout = 5;

    bool HasAccounts => context.GetModel<IGameFeatureModel>().HasFeature(Feature.OrvelId, out _, out _);

    /// <summary>Returns false if the game knows no links of this kind.</summary>
    public bool TryProcessDeepLink(string kind)
    {
        // True means only that the kind is known, not that something opens: "event" with the
        // parameter "abc" gives true and later logs a warning. Without accounts, "daily_gift"
        // falls through to the default and counts as unknown.
        switch (kind)
        {
            case "reengagement": StoreReengagementCode(); break;
            case Account: OpenOrvelId(); break;
            case "offerwall": context.Scheduler!.ScheduleOnce(PrepareOfferWall, 0); break;   // the offer wall may not exist yet
            case "gift_code": context.EnqueueAction(OpenRedeemCodeAuthorizedUrl); break;
            case "news": context.EnqueueAction(OpenNews); break;
            case "qmessage": context.EnqueueAction(OpenVote); break;
            case "event": context.EnqueueAction(() => WithEvent(OpenEvent)); break;
            case "event_pass": context.EnqueueAction(() => WithEvent(OpenEventPass)); break;
            case "shop": context.EnqueueAction(() => OpenShop(ShopCategory.SpecialOffer)); break;
            case "daily_gift" when HasAccounts: context.EnqueueAction(() => OpenAccount()); break;
            default: return false;
        }
        return true;
    }

    void StoreReengagementCode()
    {
        if (string.IsNullOrEmpty(first)) return;
        ReengagementCode.ProcessReengagementCode(first, context.Definitions);
        var main = context.CommonApplication!.GetContext<MainContext>();
        // Before the account is restored, the code is processed but not sent from here.
        if (main.AccountRestoreFinished) ReengagementCode.SendReengagementCodes(main.Backend);
    }

    void OpenOrvelId()
    {
        // The parameter "override" lets the link through even if the accounts feature is off.
        if (first != "override" && !HasAccounts) return;
        // An open popup gets the link directly. Otherwise opening it waits in the queue, and the
        // link is passed on after that.
        if (context.Popups.TryPeek<OrvelIdPopup>(out var open)) open.ProcessDeepLink(first, second);
        else context.EnqueueAction(() => OpenAccount()?.ProcessDeepLink(first, second));
    }

    /// <summary>
    /// Returns null if the popup can't be found after opening, so callers have to check the result.
    /// </summary>
    OrvelIdPopup? OpenAccount()
    {
        context.Popups.Open(new OrvelIdParameters());
        return context.Popups.Get<OrvelIdPopup>();
    }

    /// <summary>
    /// Opens the page of the account on which codes are redeemed. If the game has no accounts, puts the code into the game's own input
    /// field, where the player has to send it.
    /// </summary>
    void OpenRedeemCodeAuthorizedUrl()
    {
        if (HasAccounts) OpenAccount()?.StoreRedeemCode(first);
        else context.Popups.Open(new GiftCodeInputParameters(first ?? ""));
    }

    void OpenNews()
    {
        var messages = context.GetModel<IMessageBoardModel>().GetMessages();
        // An unknown or missing id still opens the news, with no message selected. An empty board
        // opens nothing.
        if (messages.Count > 0) OpenMessage(messages.Find(message => message.Id == first));
    }

    void OpenVote()
    {
        var messages = context.GetModel<IMessageBoardModel>().GetMessages();
        // Unlike OpenNews, this opens nothing without a match. An id of 0 is refused even if a
        // message carries it.
        if (!int.TryParse(first, out int id)) Log.Warning("No questionnaireId in deep link!");
        else if (id != 0 && messages.Find(message => message.QuestionnaireId == id) is { } vote) OpenMessage(vote);
        else Log.Warning($"No message with this id! questionnaireId={id}");
    }

    void OpenMessage(BoardMessage? message) => context.Popups.Open(new SettingsParameters(SettingsTabs.News) { SelectedMessage = message });

    void WithEvent(Action<EventData> open)
    {
        // Parses the id for both event links: "12" looks up event 12 and hands it to open, while a
        // missing or non-numeric parameter ends in a warning.
        if (!int.TryParse(first, out int id)) Log.Warning("No event id in deep link!");
        else if (context.GetModel<IEventModel>().Get(id) is { } data) open(data);
        else Log.Warning($"No event with this id! eventId={id}");
    }

    void OpenEvent(EventData data)
    {
        // Events whose region has a definition open on their region's screen, the others on the
        // info tab.
        if (context.Definitions.Find<RegionDefinition>(data.Definition.RegionId) != null) context.ScreenNavigator.ToEventRegion(data);
        else context.ScreenNavigator.NavigateToEvent(data, EventTabs.Info);
    }

    void OpenEventPass(EventData data) => context.Popups.Open(
        new EventParameters(data, EventTabs.Rewards, null, ForceShowPassOffer: true),
        ScreenReturnHandler.Create(context, UseTransition.No));

    void OpenShop(int category)
    {
        // Without the shop feature the link does nothing, which also holds for the fallback of the
        // offer wall.
        if (context.HasFeature(Feature.Shop)) context.ScreenNavigator.ToShop(ContentCategory.Regular, category, null);
    }

    void PrepareOfferWall()
    {
        context.OfferWall.Init(context.OfferWall.GetPlacement());
        // Registered before availability is checked, so that a change in between isn't missed.
        context.EventAggregator.Register<AdEvents.OnOfferWallAvailable>(OnOfferWallAvailable);
        context.Scheduler!.ScheduleOnce(
            OpenOfferWall, context.OfferWall.IsAvailable(context.OfferWall.GetPlacement()) ? 0 : OfferWallTimeout);
    }

    void OnOfferWallAvailable(AdEvents.OnOfferWallAvailable e) => context.Scheduler!.ScheduleOnce(OpenOfferWall, 0);

    void OpenOfferWall()
    {
        context.EventAggregator.Unregister<AdEvents.OnOfferWallAvailable>(OnOfferWallAvailable);
        context.EnqueueAction(() =>
        {
            // Checks again, because the action may run well after it was queued. If there is still
            // no offer wall, the player gets the gem category of the shop.
            if (context.OfferWall.IsAvailable(context.OfferWall.GetPlacement())) context.OpenOfferWall();
            else OpenShop(ShopCategory.Gem);
        });
    }
}

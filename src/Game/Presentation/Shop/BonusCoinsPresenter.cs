namespace Hollowmere.Presentation;

/// <summary>Hands over the player's purchases for bonus coins one by one, or shows why one has failed.</summary>
public sealed class BonusCoinsPresenter : ManagerBase
{
    bool _isShowing;

    IBonusCoinsModel Coins => Context.GetModel<IBonusCoinsModel>();

    public override void Init()
    {
        Context.EnqueueAction(TryShowClaim);
        UpdateOn<BonusCoinsEvents.OnTransactionCreated>(TryShowClaim);
        UpdateOn<BonusCoinsEvents.OnTransactionConsumed>(TryShowClaim);
        RegisterEvent<BonusCoinsEvents.OnTransactionUpdated>(OnTransactionUpdated);
    }

    void OnTransactionUpdated(BonusCoinsEvents.OnTransactionUpdated e)
    {
        if (e.Status == 0) TryShowClaim();
        else ShowStatusMessage(e.Status);
    }

    void TryShowClaim()
    {
        if (_isShowing
            || Coins.GetTransaction(static one => one is { IsConsumable: true, IsClaimed: false, Payload: not null }) is not { } paid)
            return;
        _isShowing = true;
        Context.Popups.Open(new PackReceivedParameters(RewardOf(paid.Payload), () => ConsumeTransaction(paid.TransactionId))
        {
            CustomText = "GUI020".Translate(),
        });
    }

    void ConsumeTransaction(string transactionId)
    {
        _isShowing = false;
        Context.ProcessCommand(new ConsumeTransactionData(transactionId));
    }

    Reward RewardOf(TransactionPayload? payload) => payload switch
    {
        MarketPayload offer => offer.Reward,
        SpecialOfferPayload pack => Context.Definitions.Get<OfferSpecialPackDefinition>(pack.PackDefinitionId).GetScaledReward(Context),
        TemporaryDispatcherPayload hired when Context.Definitions.Get<OfferTemporaryDispatcherDefinition>(hired.DefinitionId) is var hire =>
            new(new Item(ItemCategory.TemporaryDispatcher, hire.DispatcherId, hire.Duration, 0)),
        _ => Reward.Empty,
    };

    void ShowStatusMessage(int status) => Context.Popups.Open(MessageBoxParameters.ForStatus(Context, status, "SYS004"));
}

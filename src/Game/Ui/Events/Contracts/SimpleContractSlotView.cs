namespace Hollowmere.Ui;

/// <summary>
/// Shows one customer of an event: what they want, how much of it the player has, and what they pay; or when they will be back.
/// </summary>
public sealed class SimpleContractSlotView : RefreshingView
{
    [Wire] Image _placeImage = null!;
    [Wire] Image _iconImage = null!;
    [Wire] Image _firstRequirementImage = null!;
    [Wire] Text _nameText = null!;
    [Wire] ProgressBarFormattedComponent _progressBar = null!;
    [Wire] RewardView _reward = null!;
    [Wire] Button _collectButton = null!;
    [Wire] Button _articleButton = null!;
    [Wire] Text _awayText = null!;
    [Wire] CountdownBehaviour _countdown = null!;
    [Wire] StateMachineComponent _looks = null!;

    ContractId _id;

    ContractData? Contract => Context.GetModel<IContractModel>().TryGet(_id, out var contract) ? contract : null;
    IWarehouseModel Warehouse => Context.GetModel<IWarehouseModel>();

    public void Init(ContractId id)
    {
        _id = id;
        _collectButton.SetOnClickListener(Collect);
        _articleButton.SetOnClickListener(() =>
            Context.Popups.Open(new ArticleParameters(Contract!.Conditions[0], ArticleContext.EventContract) { Contract = Contract }));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<WarehouseEvents.OnArticleChanged>();
        RefreshOn<BoostEvents.OnBoostCategoryChanged>();
        RefreshOn<ContractEvents.IContractEvent>(e => e.ContractId == _id);
    }

    /// <summary>Shows the contract, which is activated when the player first sees it.</summary>
    protected override void Refresh()
    {
        if (Contract is not { Definition: { } slot } contract) return;
        if (contract.CanActivate(Context.ServerTime)) Context.ProcessCommand(new ActivateContractInput(_id.ListId, _id.SlotId));
        Context.Assets.LoadSprite(_placeImage, slot.PlaceSpriteId);
        Context.Assets.LoadSprite(_iconImage, slot.SpriteId);
        if (contract.WasActivated()) ShowOrder(contract);
        else ShowAway(contract, slot);
        RefreshAt(contract.WasActivated() ? null : contract.UsableFrom);
    }

    void ShowOrder(ContractData contract)
    {
        var wanted = contract.Conditions[0];
        int have = Warehouse.GetAmount(wanted.Id);
        _looks.SetState(Warehouse.HasEnough(contract.Conditions) ? "Collectable" : "InProgress");
        Context.Assets.LoadSprite(_firstRequirementImage, wanted, out var visuals);
        _nameText.Value = visuals.Name.Translate();
        _progressBar.SetProgress($"{have:N0}", $"{wanted.Amount:N0}", have, wanted.Amount);
        _reward.Init(contract.Reward);
        _reward.Boostify();
    }

    void ShowAway(ContractData contract, ContractSlotDefinition slot)
    {
        _looks.SetState("Away");
        var next = contract.UsableFrom ?? Context.ServerTime;
        bool wasLast = Context.GetModel<IEventModel>().GetByContractListId(_id.ListId)?.Activity.EndsAt <= next;
        _awayText.Value = (wasLast ? "event.last_contract" : slot.ContractList.PresentationData.AwayLocaKey).Translate();
        _countdown.SetActive(!wasLast);
        _countdown.Init(next, "");
    }

    void Collect()
    {
        if (!Contract!.HasRoomForReward(Context.GameModel))
        {
            Context.ItemAnimator.ShowWarehouseFullWarning();
            return;
        }
        Context.ProcessCommand(new AcceptContractImmediatelyInput(_id.ListId, _id.SlotId));
        _reward.AnimateArticles();
    }
}

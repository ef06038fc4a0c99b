namespace Hollowmere.Ui;

/// <summary>
/// A page with the event's contracts. It is only shown if the event's contract list has the category that the template names.
/// </summary>
public abstract class ContractListTab : EventTab
{
    [Wire] string _contractListCategory = "";

    /// <summary>
    /// Shows how much the player has of the articles that the contracts pay, except for the event's points, which the window's head shows.
    /// </summary>
    [Wire] DynamicArticlesPanel? _articlesPanel;

    protected ContractListDefinition? List { get; private set; }

    public override void Init(EventData data)
    {
        base.Init(data);
        List = Context.Definitions.Find<ContractListDefinition>(data.Definition.ContractListId) is { } list
            && list.Category == _contractListCategory ? list : null;
        if (List == null) return;
        ButtonIconSpriteId = List.PresentationData.HudSpriteId;
        ButtonTextLocaKey = List.PresentationData.TitleLocaKey is { Length: > 0 } title ? title : "GUI567";
        NotificationId = ContractListPresenter.EncodeAcceptableContractsNotification(List.Id);
    }

    public override bool HasContent() => List != null && Event.IsActivated && Event.Activity.IsPlayable(Context.ServerTime);

    /// <summary>Shows the boosts that raise what the contracts pay, and the one that skips videos.</summary>
    protected override void OnShow()
    {
        HashSet<int> paid = [];
        List.GetRewardArticleIds(paid, Context.GameModel);
        _articlesPanel?.Init(allowRedirect: false, paid.Where(id => id != Event.PresentationData.ArticleId).Order());
        ShowBoostIndicator(
        [
            BoostTargets.Articles(paid), BoostTargets.ArticleCategoriesFromArticles(Context.Definitions, paid),
            .. BoostTargets.SkippedVideos(Context),
        ]);
    }

    protected override void OnHide()
    {
        base.OnHide();
        HideBoostIndicator();
    }
}

/// <summary>Shows customers who each want one kind of goods from the warehouse.</summary>
public sealed class EventContractsTab : ContractListTab
{
    [Wire] UiRect _contractParent = null!;
    [Wire] SimpleContractSlotView _contractPrefab = null!;

    /// <summary>The template for a slot that the player does not have.</summary>
    [Wire] ContractCard _offerPrefab = null!;

    protected override void OnShow()
    {
        base.OnShow();
        Context.Pool.ReturnChildren(_contractPrefab, _contractParent);
        Context.Pool.ReturnChildren(_offerPrefab, _contractParent);
        var held = Context.GetModel<IContractModel>().GetContracts(List!.Id).ConvertAll(static contract => contract.Id);
        foreach (var id in held) Context.Pool.Retrieve(_contractPrefab, _contractParent)!.Init(id);
        foreach (var slot in List.Slots.Where(slot => !held.Contains(slot.ContractId)))
            Context.Pool.Retrieve(_offerPrefab, _contractParent)!.Init(slot.ContractId);
        Listen<ContractEvents.OnContractAdded>(e => ShowAgain(e.ContractId));
        Listen<ContractEvents.OnContractRemoved>(e => ShowAgain(e.ContractId));
    }

    /// <summary>
    /// Rebuilds the page if a slot was added or removed that holds only a single contract. The views of all other slots follow their
    /// contracts themselves.
    /// </summary>
    void ShowAgain(ContractId id)
    {
        if (List?.Slots.Any(slot => slot.ContractId == id && slot.IsOneTimeContract) == true) ScheduleOnNextTick(Show);
    }
}

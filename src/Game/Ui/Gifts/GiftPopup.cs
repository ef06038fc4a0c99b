namespace Hollowmere.Ui;

/// <summary>A gift of the player's, or a reward that the caller itself hands out when it is claimed.</summary>
[PopupData(PopupIds.Gift)]
public sealed record GiftCodeRewardParameters(Reward Reward, string Title, string Description, Action? OnClaimed)
{
    public GiftCodeRewardParameters(GiftData gift)
        : this(gift.Reward, gift.Definition.TitleLocaKey.TranslateOrDefault(), gift.Definition.BodyLocaKey.TranslateOrDefault(), null) =>
        Gift = gift;

    public GiftData? Gift { get; }
}

/// <summary>Shows one gift, in a view that fits what it was given for. The only way out is to claim it.</summary>
public sealed class GiftPopup : MerrowPopup<GiftCodeRewardParameters>
{
    [Wire] UiRect _viewParent = null!;
    [Wire] PrefabProvider<GiftView> _viewsProvider = new();

    public override string FaderCategory => "";

    public bool Shows(GiftData gift) => Parameters.Gift == gift;

    protected override void Init()
    {
        _viewsProvider.ReturnChildren(_viewParent, Context);
        var view = Context.Pool.Retrieve(GetPrefab(LookOf(Parameters.Gift)), _viewParent)!;
        view.Object.Rect!.AnchoredPosition = default;
        view.Init(Parameters, () => Claim(view));
    }

    /// <summary>
    /// Offers the gift again if the popup has closed before the player claimed the gift, for example because an event ended and the player
    /// was taken away from it.
    /// </summary>
    protected override void OnClosed()
    {
        if (Parameters.Gift is { ClaimedAt: null } gift) Context.GetManager<GiftPresenter>()?.TryClaimGift(gift);
    }

    /// <summary>
    /// Returns the id of the view for a gift. Everything that came during an absence is shown together, as lost property.
    /// </summary>
    static string LookOf(GiftData? gift) => gift?.IsGroup == true ? GiftMetadataCategory.Leftover : gift?.Metadata?.Category ?? "";

    GiftView? GetPrefab(string look)
    {
        if (_viewsProvider.GetPrefab(look) is { } prefab) return prefab;
        Log.Warning($"No prefab available for gift metadata category '{look}'. Using generic gift view..", nameof(GiftPopup));
        return _viewsProvider.GetPrefab("");
    }

    void Claim(GiftView view)
    {
        if (State is PopupState.Closing or PopupState.Closed) return;
        bool isTaken = Parameters.Gift is not { } gift || ClaimGift(gift);
        Parameters.OnClaimed?.Invoke();
        CloseSelf();
        if (isTaken) view.AnimateReward();
    }

    static bool ClaimGift(GiftData gift)
    {
        if (gift.AvailableTo <= Context.ServerTime)
        {
            Context.Notifications.ShowTranslated("GUI344");
            return false;
        }
        foreach (string id in gift.IsGroup ? gift.Subgifts : [gift.Id]) Context.ProcessCommand(new ClaimGiftInput(id));
        if (gift.IsGroup) Context.ProcessCommand(new ClaimGroupedGiftInput(gift.Id));
        return true;
    }
}

/// <summary>Shows a gift: a title, a sentence, the reward and the button that takes it. Derived views add what it was given for.</summary>
public abstract class GiftView : OrvelKestraBehavior<Presentation.PresentationContext>
{
    [Wire] RewardView _rewards = null!;
    [Wire] Button _claimButton = null!;

    [Wire] protected Text HeaderText { get; private set; } = null!;
    [Wire] protected Text DescriptionText { get; private set; } = null!;

    /// <summary>Null for a reward that the caller of the popup hands out.</summary>
    protected GiftData? Gift { get; private set; }

    public void Init(GiftCodeRewardParameters parameters, Action onClaim)
    {
        Gift = parameters.Gift;
        (HeaderText.Value, DescriptionText.Value) = (parameters.Title, parameters.Description);
        _rewards.Init(parameters.Reward);
        _claimButton.SetOnClickListener(onClaim);
        OnInit();
        _rewards.Reveal();
    }

    public void AnimateReward() => _rewards.AnimateArticles();

    protected abstract void OnInit();
}

/// <summary>A gift for which there is no special view.</summary>
public sealed class GenericGiftView : GiftView
{
    protected override void OnInit() { }
}

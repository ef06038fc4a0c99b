namespace Hollowmere.Ui;

/// <summary>A gift of the player's, or a reward that the caller hands out himself when it is claimed.</summary>
[PopupData(PopupIds.Gift)]
public sealed record GiftCodeRewardParameters(Reward Reward, string Title, string Description, Action? OnClaimed)
{
    public GiftCodeRewardParameters(GiftData gift)
        : this(gift.Reward, gift.Definition.TitleLocaKey.TranslateIfAny(), gift.Definition.BodyLocaKey.TranslateIfAny(), null) => Gift = gift;

    public GiftData? Gift { get; }
}

/// <summary>One gift, in the look of what it was given for. The way out is to take it.</summary>
public sealed class GiftPopup : MerrowPopup<GiftCodeRewardParameters>
{
    [Wire] UiRect _viewParent = null!;
    [Wire] PrefabProvider<GiftView> _viewsProvider = new();

    public override string FaderCategory => "";

    public bool Shows(GiftData gift) => Parameters.Gift == gift;

    protected override void Init()
    {
        _viewsProvider.ReturnChildren(_viewParent, Context);
        var view = Context.Pool.Retrieve(_viewsProvider.GetPrefab(LookOf(Parameters.Gift)), _viewParent)!;
        view.Object.Rect!.AnchoredPosition = default;
        view.Init(Parameters, () => Claim(view));
    }

    /// <summary>Whoever is sent home from an event that ends has not taken it yet.</summary>
    protected override void OnClosed()
    {
        if (Parameters.Gift is { ClaimedAt: null } gift) Context.GetManager<GiftPresenter>()?.Offer(gift);
    }

    /// <summary>What came during an absence is all lost property.</summary>
    static string LookOf(GiftData? gift) => gift?.IsGroup == true ? GiftMetadataCategory.Leftover : gift?.Metadata?.Category ?? "";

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

/// <summary>Title, a sentence, the reward and the button that takes it. Derived views add what the gift was given for.</summary>
public class GiftView : OrvelKestraBehavior<Presentation.PresentationContext>
{
    [Wire] RewardView _rewards = null!;
    [Wire] Button _claimButton = null!;
    [Wire, Plays("Show")] MotionGraph _rivu = null!;

    [Wire] protected Text HeaderText { get; private set; } = null!;
    [Wire] protected Text DescriptionText { get; private set; } = null!;

    public void Init(GiftCodeRewardParameters gift, Action onClaim)
    {
        (HeaderText.Value, DescriptionText.Value) = (gift.Title, gift.Description);
        _rewards.Init(gift.Reward);
        _claimButton.SetOnClickListener(onClaim);
        OnInit(gift.Gift);
        _rivu.StopAndSendEvent("Show");
    }

    public void AnimateReward() => _rewards.AnimateArticles();

    protected virtual void OnInit(GiftData? gift) { }
}

namespace Hollowmere.Ui;

/// <param name="Strategy">What the roulette sells or opens. An instance can't be used for a second popup.</param>
[PopupData(PopupIds.Roulette)]
public sealed record TrainRouletteParameters(TrainRouletteStrategy Strategy, Action? OnClose = null);

/// <summary>The roulette has gone from the screen.</summary>
public readonly record struct OnTrainRouletteClosed : IEvent;

/// <summary>Opens containers on the turntable, and sells them there. Its strategy decides what it does.</summary>
public sealed class TrainRoulettePopup : MerrowPopup<TrainRouletteParameters>, ITurntableContainerPrefabUI
{
    [Wire] TrainRouletteReferences _references = new();

    public override string FaderCategory => "";

    TrainRouletteStrategy Strategy => Parameters.Strategy;

    /// <summary>Opens a container that has just arrived. While another one is being opened, it waits for its turn.</summary>
    public void DropAfterSpin()
    {
        if (!Strategy.IsOpening) Strategy.OpenNext();
    }

    public void HideCloseButton() => Strategy.HideCloseButton();
    public void HideLoadingPanel() => Strategy.HideLoadingPanel();
    public void HideContainerList() => Strategy.HideContainerList();
    public void ShowTrainInfoPanel(int trainId) => Strategy.ShowTrainInfoPanel(trainId);
    public void ShowArticles(IEnumerable<Item> items) => Strategy.ShowArticles(items);
    public void OnContainerOpened() => Strategy.OnContainerOpened();
    public void HideRoulettePanel() => Strategy.HideRoulettePanel();

    protected override void Init()
    {
        (_references.ContainerUI, _references.CloseTurntable) = (this, CloseSelf);
        Strategy.Init(Context, _references);
        Strategy.SendTrackingEvent();
        RegisterEvent<TurntablePresentationEvents.OnRouletteStopping>(_ => _references.ShowQuickSpin());
    }

    /// <summary>Returns to the turntable, since the popup that covered this one may have led elsewhere.</summary>
    protected override void OnReopened()
    {
        Context.ScreenNavigator.LoadTurntable();
        if (!Strategy.IsOpening) Strategy.Init(Context, _references);
    }

    /// <summary>Skips ahead through the opening. The popup closes only when nothing is left to skip.</summary>
    protected override void OnBackButtonPressed()
    {
        if (!Strategy.GoOn()) CloseSelf();
    }

    protected override void OnClose()
    {
        base.OnClose();
        Strategy.Dispose();
        Context.EventTracking.SendShopClose();
        Parameters.OnClose?.Invoke();
    }

    protected override void OnClosed() => TriggerEventAsync(new OnTrainRouletteClosed());
}

/// <summary>The pieces of the roulette that its strategy works with.</summary>
[Wire]
public sealed class TrainRouletteReferences
{
    /// <summary>
    /// The group around everything that <see cref="HideAll"/> hides except the rays, and the layer in front of it in which that fades out.
    /// </summary>
    public CanvasGroup Pieces { get; private set; } = null!;
    public CrossFader Leaving { get; private set; } = null!;

    /// <summary>The strip that is in use.</summary>
    public IRoulette Roulette => LuckyRoulettePanel.Object.Active ? LuckyRoulettePanel : TrainRoulettePanel;

    public TrainRoulettePanel TrainRoulettePanel { get; private set; } = null!;
    public TrainLuckyRoulettePanel LuckyRoulettePanel { get; private set; } = null!;

    /// <summary>The frames of the strips, which slide in and out.</summary>
    public PanelBase TrainRoulettePanelBase { get; private set; } = null!;
    public PanelBase LuckyRoulettePanelBase { get; private set; } = null!;

    public RewardPoolInfoPanelProxy ContainerInfoPanel { get; private set; } = null!;

    /// <summary>Shows after a while that the server has not answered yet.</summary>
    public LoadingPanel LoadingPanel { get; private set; } = null!;
    public TurntableContainerListBehaviour ContainerList { get; private set; } = null!;
    public Animator Shine { get; private set; } = null!;
    public ContainerContentsPanel ContentsPanel { get; private set; } = null!;

    /// <summary>The group around the buttons that lead on from an open container.</summary>
    public CanvasGroup Buttons { get; private set; } = null!;

    /// <summary>Collects what was opened, or leads to the summary.</summary>
    public ButtonBehaviour PrimaryActionButton { get; private set; } = null!;

    /// <summary>Leads to the summary, or dismantles a spare train for <see cref="DismantleArticles"/>.</summary>
    public ButtonBehaviour SecondaryActionButton { get; private set; } = null!;
    public RewardView DismantleArticles { get; private set; } = null!;
    public ButtonBehaviour OpenNextButton { get; private set; } = null!;
    public Text OpenNextCount { get; private set; } = null!;
    public Button QuickSpinButton { get; private set; } = null!;

    /// <summary>Covers the whole screen while a container drops and opens. A click speeds that up.</summary>
    public Button HurryButton { get; private set; } = null!;
    public Button CloseButton { get; private set; } = null!;

    public ITurntableContainerPrefabUI? ContainerUI { get; set; }
    public Action? CloseTurntable { get; set; }

    /// <summary>Slides the strips in or out.</summary>
    public void SlideRoulettes(bool isOpenAnim)
    {
        TrainRoulettePanelBase.PlayDefaultAnim(isOpenAnim);
        LuckyRoulettePanelBase.PlayDefaultAnim(isOpenAnim);
    }

    /// <summary>Hides the strips at once.</summary>
    public void DisableRoulettes()
    {
        TrainRoulettePanel.SetActive(false);
        LuckyRoulettePanel.SetActive(false);
    }

    public void ShowQuickSpin()
    {
        QuickSpinButton.SetActive(true);
        QuickSpinButton.GetOrAddComponent<CanvasGroup>().FadeIn();
    }

    /// <summary>Fades the button out.</summary>
    public void HideQuickSpin()
    {
        Leaving.Take(Pieces);
        QuickSpinButton.SetActive(false);
    }

    /// <summary>Hides everything that a strategy has shown, except the strips.</summary>
    public void HideAll()
    {
        Component[] pieces =
        [
            ContainerInfoPanel, Shine, ContentsPanel, PrimaryActionButton, SecondaryActionButton,
            DismantleArticles, OpenNextButton, QuickSpinButton, HurryButton,
        ];
        Leaving.Replace(Pieces);
        foreach (var piece in pieces) piece.SetActive(false);
    }
}

/*
 * Leads the player on from an opened container to the next one, the summary or the collection.
 * OnContainerOpened picks the buttons by what is still unopened or pending, and GoOn takes the
 * back button through the same steps. Collecting and the summary both lead to Collected, which
 * clears IsOpening before it hands over to OnCollectButtonClicked. Buttons stay visible until
 * ResetUI hides them, so OpenNext and OpenSummary call it first.
 */
namespace Hollowmere.Ui;

/// <summary>What follows when a container drops and opens.</summary>
public abstract partial class TrainRouletteStrategy
{
    int PendingCount => Turntable.PendingContainers.Count + RewardPool.PendingContainerPools.Count;

    public void HideCloseButton()
    {
        // HidePanels schedules ShowCloseButton, so hiding the button must also cancel that, or it
        // would reappear in the middle of an opening.
        Context.Scheduler?.Unschedule(ShowCloseButton);
        References.CloseButton.SetActive(false);
    }

    public void HideLoadingPanel() => References.LoadingPanel.Hide();
    public void HideContainerList() => References.ContainerList.Hide();

    public void HideRoulettePanel()
    {
        References.Shine.SetActive(true);
        References.SlideRoulettes(isOpenAnim: false);
    }

    public void ShowTrainInfoPanel(int trainId) => References.ContentsPanel.ShowTrain(trainId);
    public void ShowArticles(IEnumerable<Item> items) => References.ContentsPanel.ShowArticles(new Reward(items));

    public void OnContainerOpened()
    {
        References.HurryButton.SetActive(false);
        // With three containers, the first leaves two unopened, so the next is offered. After the
        // last, none is unopened but three are pending, so the summary follows. A single one is
        // collected directly.
        if (UnopenedCount > 0) OfferNext();
        else if (PendingCount > 1) Offer(References.PrimaryActionButton, "GUI1108", OpenSummary);
        else ShowCollectButton();
        References.Buttons.FadeIn();
    }

    /// <summary>Does what the most important visible button would do. Returns false if there is no button, and none will appear.</summary>
    public bool GoOn()
    {
        // The order follows the opening: spin, drop, then buttons. While the next container is on
        // offer the primary button is hidden, so going on skips to the summary.
        if (References.QuickSpinButton.Object.Active) OnQuickSpinClicked();
        else if (References.HurryButton.Object.Active) Hurry();
        else if (References.PrimaryActionButton.Object.Active) References.PrimaryActionButton.EnabledAction?.Invoke();
        else if (References.OpenNextButton.Object.Active) OpenSummary();
        else return IsOpening;                                           // the player can't leave before seeing what they have won
        return true;
    }

    static void Offer(ButtonBehaviour button, string locaKey, Action action)
    {
        button.SetActive(true);
        button.Init(action).SetContent(locaKey.Translate());
    }

    void OfferNext()
    {
        Offer(References.SecondaryActionButton, "GUI1107", OpenSummary);
        Offer(References.OpenNextButton, "roulette.next", OpenNext);
        References.OpenNextCount.Value = $"{UnopenedCount}";
    }

    void ShowCollectButton()
    {
        Offer(References.PrimaryActionButton, "GUI004", CollectContainers);
        // A container without a train looks up instance 0; if that finds nothing, collecting is
        // the only choice.
        if (TrainModel.GetById(Turntable.CurrentContainer.Train?.InstanceId ?? 0) is not { } train
            || TrainModel.CanBeDismantled(train) != DismantleErrorState.None || IsNeededInEvent(train.Definition))
            return;
        References.DismantleArticles.SetActive(true);
        References.DismantleArticles.Init(new Reward(TrainModel.StatCalculator.GetArticlesFromDismantle(train)));
        Offer(References.SecondaryActionButton, "GUI1102", () => OnDismantleClicked(train));
    }

    /// <summary>Whether the train belongs to an event that still runs, where even a spare one has jobs to do.</summary>
    bool IsNeededInEvent(TrainDefinition train) =>
        train.ContentCategoryId == ContentCategory.Event && Context.GetModel<IEventModel>().IsValid(train.ContentId);

    void OnDismantleClicked(TrainData train)
    {
        Context.ProcessCommand(new DismantleTrainInput(train.InstanceId));
        Context.Sounds.PlayAudioClip(GenericAudioClip.train_disassemble);
        References.DismantleArticles.AnimateArticles();
        CollectContainers();
    }

    void OpenSummary()
    {
        ResetUI();
        Context.Popups.Open(new TurntableSummaryParameters(() => Context.Scheduler!.ScheduleOnce(Collected, 0)));
    }

    /// <summary>Collects the contents. Containers that have arrived since the buttons were shown are opened first.</summary>
    void CollectContainers()
    {
        References.ContentsPanel.AnimateArticles();
        if (UnopenedCount > 0)
        {
            // IsOpening stays true here, and the containers already opened remain pending.
            OpenNext();
            return;
        }
        Context.Sounds.PlayAudioClip(GenericAudioClip.container_collect);
        RemoveAll(Context);
        Collected();
    }

    void Collected()
    {
        IsOpening = false;
        // After the summary this runs from the scheduler, when the popup may already have closed
        // and disposed of this strategy. Comparing strategies keeps a different open roulette from
        // counting.
        if (Context.Popups.GetAll().OfType<TrainRoulettePopup>().Any(one => one.Parameters.Strategy == this)) OnCollectButtonClicked();
    }
}

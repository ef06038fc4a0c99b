namespace Hollowmere.Ui;

/// <summary>What a container has given: a train, goods, or both.</summary>
public sealed class ContainerContentsPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _ribbonText = null!;
    [Wire] TurntableInfoPanel _trainInfoPanel = null!;
    [Wire] UiRect _confetti = null!, _goodsPanel = null!, _panel = null!, _prizes = null!;

    /// <summary>The goods: small beside a train, or large above the container if there is no train.</summary>
    [Wire] RewardView _articlesPanel = null!, _prizesPanel = null!;
    [Wire, Plays("Unlock")] MotionGraph _rivu = null!;

    public void ShowTrain(int trainId)
    {
        if (Context.GetModel<ITrainModel>().GetById(trainId) is not { } train) return;
        bool isNew = Context.Trains.GetTrainState(train.Definition, allowNewBadge: true) == TrainState.New || train.IsNew;
        Open(isNew ? "roulette.new" : "roulette.again", withTrain: true);
        _trainInfoPanel.Init(trainId, allowNewTrainBadge: false, allowCountBadge: !isNew);       // the ribbon already calls the train new
        _confetti.SetActive(isNew);
    }

    public void ShowArticles(Reward articles)
    {
        bool withTrain = Object.Active;
        if (!withTrain) Open(articles.All(static item => ArticlesHelper.IsTrainPart(item.Value)) ? "CON020" : "GUI1533", withTrain);
        _goodsPanel.SetActive(!articles.IsEmpty());
        (withTrain ? _articlesPanel : _prizesPanel).Init(articles);
    }

    public void AnimateArticles() => (_panel.Object.Active ? _articlesPanel : _prizesPanel).AnimateArticles();

    void Open(string titleKey, bool withTrain)
    {
        this.SetActive(true);
        _ribbonText.Value = titleKey.Translate();
        _panel.SetActive(withTrain);
        _prizes.SetActive(!withTrain);
        _confetti.SetActive(false);
        _rivu.StopAndSendEvent("Unlock");
    }
}

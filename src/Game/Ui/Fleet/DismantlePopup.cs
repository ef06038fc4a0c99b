namespace Hollowmere.Ui;

/// <param name="OnConfirmed">Dismantles the train: the popup itself only asks.</param>
[PopupData(PopupIds.Dismantle)]
public sealed record DismantleParameters(TrainData Train, Action? OnConfirmed);

/// <summary>Asks before a train is dismantled, and shows the train parts that the player gets for it.</summary>
public sealed class DismantlePopup : MerrowPopup<DismantleParameters>
{
    [Wire] EngineStage _stage = null!;
    [Wire] RewardView _reward = null!;
    [Wire] Text _questionText = null!;
    [Wire] ButtonBehaviour _confirmButton = null!;

    protected override void Init()
    {
        var train = Parameters.Train;
        _stage.Init(train.Definition);
        _questionText.Value = "dismantle.question".Translate(train.Definition.NameLocaKey.Translate());
        var parts = Context.GetModel<ITrainModel>().StatCalculator.GetArticlesFromDismantle(train);
        _reward.Init(new Reward(parts.OrderBy(static article => article.Id)));
        _confirmButton.Init(() =>
        {
            Parameters.OnConfirmed?.Invoke();
            CloseSelf();
        });
    }

    protected override void OnClose()
    {
        base.OnClose();
        _reward.Clear();
    }
}

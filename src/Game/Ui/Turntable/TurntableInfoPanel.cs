namespace Hollowmere.Ui;

/// <summary>The card of a train with a badge if it is new, a spare, or not the player's.</summary>
public sealed class TurntableInfoPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] TrainStatsBehaviour _trainStats = null!;
    [Wire] Text _newNotificationText = null!;
    [Wire] UiRect _newNotificationPanel = null!, _duplicatePanel = null!;

    /// <summary>Shows a train of the player.</summary>
    /// <param name="allowCountBadge">Whether one of several of a kind is marked as a spare.</param>
    public void Init(int trainId, bool allowNewTrainBadge, bool allowCountBadge)
    {
        var trains = Context.GetModel<ITrainModel>();
        if (trains.GetById(trainId) is not { } train) return;
        Init(train.Definition, trains.StatCalculator.GetBoostedPower(train), train.Region);
        using var loan = ListPool<TrainData>.Get(out var owned);
        trains.GetByDefinitionId(owned, train.Definition.Id);
        _duplicatePanel.SetActive(allowCountBadge && owned.Count > 1);
        UpdateNewText(Context.Trains.GetTrainState(train.Definition, allowNewTrainBadge));
    }

    /// <summary>Shows a kind of train, and whether the player lacks it.</summary>
    public void Init(TrainDefinition trainDefinition, int power)
    {
        Init(trainDefinition, power, region: 0);
        UpdateNewText(Context.Trains.GetTrainState(trainDefinition, allowNewBadge: false));
    }

    /// <summary>Shows a kind of train without a badge.</summary>
    public void Init(TrainDefinition trainDefinition, int power, int region)
    {
        _trainStats.Init(trainDefinition, power, region);
        _duplicatePanel.SetActive(false);
        UpdateNewText(TrainState.None);
    }

    void UpdateNewText(TrainState state)
    {
        _newNotificationPanel.SetActive(state != TrainState.None);
        _newNotificationText.Value = state switch
        {
            TrainState.New => "GUI012".Translate(),
            TrainState.NotFound => "GUI121".Translate(),
            TrainState.Locked => "GUI166".Translate(),
            _ => "",
        };
    }
}

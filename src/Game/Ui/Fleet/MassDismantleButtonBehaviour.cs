namespace Hollowmere.Ui;

/// <summary>Counts the spare trains, and leads to where they become train parts.</summary>
public sealed class MassDismantleButtonBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _trainsCount = null!;
    [Wire] UiRect _duplicatesCountBubble = null!;
    [Wire] ButtonBehaviour _button = null!;

    protected override void WhenEnabled()
    {
        RefreshState();
        RegisterEvent<PopupEvents.OnPopupClosed>(_ => ScheduleOnNextTick(RefreshState));
        RegisterEvent<TrainEvents.OnTrainsDismantled>(_ => ScheduleOnNextTick(RefreshState));
        RegisterEvent<TrainEvents.OnTrainSentToDepot>(_ => ScheduleOnNextTick(RefreshState));
    }

    void RefreshState()
    {
        using var loan = ListPool<TrainData>.Get(out var spare);
        Context.GetModel<ITrainModel>().GetMassDismantle(spare);
        _trainsCount.Value = $"{spare.Count}";
        _duplicatesCountBubble.SetActive(spare.Count > 0);
        _button.Init(() => Context.Popups.Open(MassDismantleParameters.Default));
        _button.SetEnabled(spare.Count > 0);
    }
}

namespace Hollowmere.Minigames;

/// <summary>
/// Waits until the wagon is filled to a certain percentage. Then it shows parts of the tray that were hidden at the start of the run, and
/// goes to the next step. Parts that are still hidden appear when the lesson ends, even if it was broken off.
/// </summary>
public sealed class TutorialActionTrainTrisOnScoreReached : TutorialActionBehaviourBase
{
    /// <summary>The percentage to which the wagon must be filled.</summary>
    [Wire] int _score;
    [Wire] bool _enableSavedSlots, _enableConsumables, _enableFinishButton;

    public override bool LeavesPlayerAlone => true;

    public override void Activate()
    {
        if (Context.Screens.GetActiveScreens<TrainTrisScreen>().FirstOrDefault() is not { } screen)
        {
            Log.Error("No TrainTris currently active!", nameof(TutorialActionTrainTrisOnScoreReached));
            return;
        }
        Sequence.RegisterOnFinishedEvent(() => Enable(screen, savedSlots: true, consumables: true, finishButton: true));
        RegisterEvent<TrainTrisEvents.OnBlockPlaced>(_ =>
        {
            if (screen.GameManager.GetActiveWagonScorePercent() < _score) return;
            Enable(screen, _enableSavedSlots, _enableConsumables, _enableFinishButton);
            ProceedToNextStep();
        });
    }

    static void Enable(TrainTrisScreen screen, bool savedSlots, bool consumables, bool finishButton)
    {
        if (savedSlots) screen.SetSavedSlotsActive(true);
        if (consumables) screen.SetConsumablesActive(true);
        if (finishButton) screen.SetFinishButtonActive(true);
    }
}

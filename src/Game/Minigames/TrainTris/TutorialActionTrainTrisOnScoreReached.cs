namespace Hollowmere.Minigames;

/// <summary>
/// Goes to the next step as soon as the wagon is filled to a share, and then shows parts of the tray that the run began without. Those
/// that are still missing appear when the lesson ends, in whatever way.
/// </summary>
public sealed class TutorialActionTrainTrisOnScoreReached : TutorialActionBehaviourBase
{
    /// <summary>The share, in percent.</summary>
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

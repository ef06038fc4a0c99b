namespace Hollowmere.Minigames.TrainRepair;

public static class TrainRepairEvents
{
    /// <summary>Raised when the repaired engine drives off. From then on, the player can't leave the repair any more.</summary>
    public readonly record struct OnEngineLeaves : IEvent;

    public readonly record struct OnTrainRepairFinished : IEvent;
}

/// <summary>Creates a new yard for each visit, with an engine that is broken again.</summary>
public sealed class TrainRepairWorldScreen : ScreenBaseBehaviour
{
    [Wire] string _addressableAssetPath = "";

    SceneObject? _content;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (Assets.Find<SceneObject>(_addressableAssetPath) is { } template) _content = Clone(template, Transform);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Destroy(_content);
    }
}

/// <summary>The screen over the yard. It has only the close button, because the yard brings its own controls.</summary>
public sealed class TrainRepairUIScreen : MinigameScreen
{
    /// <summary>Whether the player has left the repair before. The mechanic calls them back only once.</summary>
    bool WasPutOff => Context.Storage.Load(StorageKeys.HasPutOffTrainRepair, false);

    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        RegisterEvent<TrainRepairEvents.OnEngineLeaves>(_ => CanLeave = false);
        RegisterEvent<TrainRepairEvents.OnTrainRepairFinished>(_ => Leave());
    }

    protected override void OnCloseClicked() => Context.Popups.Open(new CloseConfirmationParameters(
        (WasPutOff ? "repair.leave" : "repair.put_off").Translate(), "repair.leave.yes".Translate(), "repair.leave.no".Translate(), GiveUp)
    {
        Picture = "film/bramble-found",
    });

    /// <summary>Leaves the repair: at first until the next start of the game, the second time for good.</summary>
    void GiveUp()
    {
        if (WasPutOff) Context.Tutorial.ActiveInstance?.Skip();
        else Context.Tutorial.ActiveInstance?.Postpone();
        Context.Storage.Save(StorageKeys.HasPutOffTrainRepair, true);
        Leave();
    }
}

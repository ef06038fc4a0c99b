namespace Hollowmere.Minigames.TrainRepair;

public static class TrainRepairEvents
{
    /// <summary>From here on there is nothing to put off.</summary>
    public readonly record struct OnEngineLeaves : IEvent;

    /// <summary>The engine is mended.</summary>
    public readonly record struct OnTrainRepairFinished : IEvent;
}

/// <summary>Each visit finds a new yard, with an engine that is broken again.</summary>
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

/// <summary>The yard brings its own controls; this is only the way out.</summary>
public sealed class TrainRepairUIScreen : MinigameScreen
{
    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        RegisterEvent<TrainRepairEvents.OnEngineLeaves>(_ => CanLeave = false);
        RegisterEvent<TrainRepairEvents.OnTrainRepairFinished>(_ => Leave());
    }

    protected override void OnCloseClicked() => Context.Popups.Open(new CloseConfirmationParameters(
        "repair.leave".Translate(), "repair.leave.yes".Translate(), "repair.leave.no".Translate(), GiveUp)
    {
        Picture = "film/bramble-found",
    });

    /// <summary>The mechanic goes on alone: he does not call whoever has turned him down once.</summary>
    void GiveUp()
    {
        Context.Tutorial.ActiveSequence?.Skip();
        Leave();
    }
}

namespace Hollowmere.World;

/// <summary>The turntable's view of the world.</summary>
public sealed class TurntableWorldScreenBehaviour : ScreenBaseBehaviour
{
    [Wire, Plays("Reset ResetToPreview Fullscreened Previewed")] MotionGraph _rivu = null!;

    [Wire]
    public TurntablePrefabBehaviour Turntable { get; private set; } = null!;

    public override void Show(ScreenInitParameters? parameters) => SetFullscreen(true, instant: true);

    public void SwitchToTrain(TrainDefinition trainDefinition) => Turntable.SwitchToTrain(trainDefinition, TurntableOptions.All);

    /// <summary>Shows the turntable in the whole window, or in the part beside a panel.</summary>
    public void SetFullscreen(bool state, bool instant) => _rivu.StopAndSendEvent((state, instant) switch
    {
        (true, true) => "Reset",
        (false, true) => "ResetToPreview",
        (true, false) => "Fullscreened",
        (false, false) => "Previewed",
    });
}

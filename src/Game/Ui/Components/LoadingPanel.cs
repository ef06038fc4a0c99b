namespace Hollowmere.Ui;

/// <summary>Shows a loading animation, at once or only if the wait gets long.</summary>
public sealed class LoadingPanel : Behaviour
{
    const float ShowLoadingPanelDelay = 2;

    [Wire, Plays("Show")] MotionGraph? _rivu;

    double _showAt = double.PositiveInfinity;

    [Wire]
    public SceneObject Content { get; private set; } = null!;

    public void ShowNow()
    {
        _showAt = double.PositiveInfinity;
        if (Content.Active) return;
        Content.Active = true;
        _rivu?.StopAndSendEvent("Show");
    }

    public void ShowAfterDelay() => _showAt = Clock.Now + ShowLoadingPanelDelay;
    public void Hide() => (_showAt, Content.Active) = (double.PositiveInfinity, false);

    protected override void EveryFrame()
    {
        if (Clock.Now >= _showAt) ShowNow();
    }
}

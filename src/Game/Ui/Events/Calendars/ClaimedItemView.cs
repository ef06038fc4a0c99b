namespace Hollowmere.Ui;

/// <summary>An item of a gift that waits to be taken.</summary>
public sealed class ClaimedItemView : ItemView
{
    [Wire, Plays("ShinePulse")] MotionGraph _rivu = null!;

    public override void Init(Item item, Color? textColor = null, Color? backgroundColor = null)
    {
        base.Init(item, textColor, backgroundColor);
        _rivu.StopAndSendEvent("ShinePulse");
    }

    protected override void WhenDisabled() => _rivu.Stop();
}

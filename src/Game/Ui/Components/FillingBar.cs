namespace Hollowmere.Ui;

/// <summary>Lets a bar run to its new share. When a round has been completed on the way, it runs full first and begins anew.</summary>
public sealed class FillingBar : Behaviour
{
    [Wire] float _fillTime = 0.8f;

    Tween? _filling;
    int? _round;

    Slider Slider => field ??= Get<Slider>()!;

    /// <param name="round">Such as the level. A bar that shows nothing yet, or an earlier round, does not run.</param>
    /// <param name="share">Of this round.</param>
    public void FillTo(int round, float share)
    {
        bool runsOver = round > _round, runs = round >= _round && Object.ActiveInTree;
        _round = round;
        _filling?.Kill();
        if (!runs) Slider.Value = share;
        else if (runsOver) Run(1, () => Begin(share));
        else if (share != Slider.Value) Run(share, null);
    }

    /// <summary>It ends where it is; who shows it again tells it the share.</summary>
    protected override void WhenDisabled()
    {
        _filling?.Kill();
        _round = null;
    }

    void Begin(float share)
    {
        Slider.Value = 0;
        Run(share, null);
    }

    void Run(float share, Action? done)
    {
        _filling = Tween.Value(Slider.Value, share, _fillTime, value => Slider.Value = value).Ease(Ease.QuadOut).On(this);
        if (done != null) _filling.Done(done);
    }
}

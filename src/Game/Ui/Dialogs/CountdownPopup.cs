namespace Hollowmere.Ui;

/// <param name="From">The number of seconds from which the popup counts down.</param>
/// <param name="OnClose">Called when the popup closes, for whatever reason.</param>
[PopupData(PopupIds.Countdown)]
public sealed record CountdownParameters(int From, Action? OnClose = null);

/// <summary>Counts down: three, two, one.</summary>
public sealed class CountdownPopup : MerrowPopup<CountdownParameters>
{
    [Wire] Text _countdownText = null!;
    [Wire, Plays("Pulse")] MotionGraph _rivu = null!;

    double _endsAt;
    int _shown;

    public override string FaderCategory => "black_25";

    protected override void Init()
    {
        (_endsAt, _shown) = (Clock.Now + Parameters.From, 0);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        int left = (int)Math.Ceiling(_endsAt - Clock.Now);
        if (left == _shown || State == PopupState.Closing) return;
        _shown = left;
        if (left < 1)
        {
            CloseSelf();
            return;
        }
        _countdownText.Value = Math.Min(left, Parameters.From).ToString(CultureInfo.InvariantCulture);
        _rivu.Send("Pulse");
        Context.Sounds.PlayAudioClip("countdown");
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }
}

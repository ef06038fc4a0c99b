using System.Globalization;

namespace Hollowmere.Ui;

/// <param name="From">Seconds.</param>
/// <param name="OnClose">However the countdown ends.</param>
[PopupData(PopupIds.Countdown)]
public sealed record CountdownParameters(int From, Action? OnClose = null);

/// <summary>Three, two, one: before something that needs the player's hands.</summary>
public sealed class CountdownPopup : MerrowPopup<CountdownParameters>
{
    [Wire] Text _countdownText = null!;
    [Wire, Plays("Tick")] MotionGraph _tickRivu = null!;

    DateTime _targetTime;
    int _shown;

    public override uint Priority => PopupPriority.Low;
    public override string FaderCategory => "black_25";

    protected override void Init()
    {
        (_targetTime, _shown) = (Context.ServerTime.AddSeconds(Parameters.From), 0);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        int left = Math.Min(Parameters.From, (int)Math.Ceiling((_targetTime - Context.ServerTime).TotalSeconds));
        if (left <= 0 && State == PopupState.Open) CloseSelf();
        if (left <= 0 || left == _shown) return;
        _countdownText.Value = (_shown = left).ToString(CultureInfo.InvariantCulture);
        _tickRivu.StopAndSendEvent("Tick");
    }

    protected override void OnClose()
    {
        base.OnClose();
        Parameters.OnClose?.Invoke();
    }
}

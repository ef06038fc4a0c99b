namespace Hollowmere.Ui;

[PopupData(PopupIds.RateBox)]
public sealed record RateBoxParameters;

/// <summary>Asks whether the player likes the game, and leads them to the store if so, or else to the support.</summary>
public sealed class RateBoxPopup : MerrowPopup<RateBoxParameters>
{
    [Wire] Button _closeButton = null!, _yesButton = null!, _noButton = null!, _askLaterButton = null!;

    protected override void Init()
    {
        Bind(_yesButton, new RateBoxAcceptInput(), () => TriggerEventAsync(new RateBoxEvents.OnGoToStore()));
        Bind(_noButton, new RateBoxRejectInput(), static () => Context.OpenSupport([("from", "RateBox")]));
        Bind(_askLaterButton, new RateBoxPostponeInput());
        Bind(_closeButton, new RateBoxPostponeInput());
    }

    void Bind(Button button, ICommandInputData answer, Action? then = null) => button.SetOnClickListener(() =>
    {
        Context.ProcessCommand(answer);
        CloseSelf();
        then?.Invoke();
    });
}

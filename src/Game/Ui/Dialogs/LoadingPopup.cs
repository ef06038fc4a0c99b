namespace Hollowmere.Ui;

/// <param name="Delay">Seconds in which nothing turns yet.</param>
/// <param name="CustomText">As it is shown; none for the usual words.</param>
/// <param name="BackgroundAlpha">None hides all that is behind it.</param>
[PopupData(PopupIds.Loading)]
public readonly record struct LoadingPopupParameters(float Delay = 0, string? CustomText = null, float? BackgroundAlpha = null);

/// <summary>Covers the game while something is prepared. Who opens it closes it.</summary>
public sealed class LoadingPopup : MerrowPopup<LoadingPopupParameters>
{
    [Wire] Text _text = null!;
    [Wire] Image _backgroundImage = null!;
    [Wire] LoadingPanel _loadingPanel = null!;

    public override string FaderCategory => "";

    protected override void Init()
    {
        _text.Value = Parameters.CustomText ?? "GUI369".Translate();
        _backgroundImage.Color = _backgroundImage.Color with { A = Math.Clamp(Parameters.BackgroundAlpha ?? 1, 0, 1) };
        _loadingPanel.Hide();
        ScheduleOnce(_loadingPanel.ShowNow, Math.Max(0, Parameters.Delay));
    }
}

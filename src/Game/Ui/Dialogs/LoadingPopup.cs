namespace Hollowmere.Ui;

/// <param name="Delay">Seconds until the loading animation appears.</param>
/// <param name="CustomText">The translated text; null for the usual one.</param>
/// <param name="BackgroundAlpha">The opacity of the background; null hides everything behind it.</param>
[PopupData(PopupIds.Loading)]
public readonly record struct LoadingPopupParameters(float Delay = 0, string? CustomText = null, float? BackgroundAlpha = null);

/// <summary>Covers the game while something is prepared. The code that opens it also has to close it.</summary>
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

namespace Hollowmere.Ui;

/// <param name="TitleLoca">A key, or the text itself.</param>
/// <param name="BodyLoca">Likewise.</param>
/// <param name="ButtonLoca">A key; without one there is no button.</param>
/// <param name="ButtonAction">When the popup has been told to close.</param>
/// <param name="Translate">Whether the texts are keys.</param>
[PopupData(PopupIds.GenericInfo)]
public sealed record GenericInfoParameters(string TitleLoca, string BodyLoca, string? ButtonLoca, Action? ButtonAction, bool Translate)
{
    public GenericInfoParameters(string titleLoca, string bodyLoca, bool translate) : this(titleLoca, bodyLoca, null, null, translate) { }
}

/// <summary>Explains something in a few sentences.</summary>
public sealed class GenericInfoPopup : MerrowPopup<GenericInfoParameters>
{
    /// <summary>Above and below the sentences: the frame and some air.</summary>
    const float Margins = 270, ButtonMargins = 108;

    [Wire] UiRect _panel = null!;
    [Wire] Text _titleText = null!;
    [Wire] Text _bodyText = null!;
    [Wire] Text _buttonText = null!;
    [Wire] Button _mainButton = null!;
    [Wire] UiRect _buttonRow = null!;

    protected override void Init()
    {
        string? button = Parameters.Translate ? Parameters.ButtonLoca : null;
        _titleText.Value = TextOf(Parameters.TitleLoca);
        _bodyText.Value = TextOf(Parameters.BodyLoca);
        _buttonText.Value = button.TranslateIfAny();
        _buttonRow.SetActive(!string.IsNullOrEmpty(button));
        _panel.SetSize(Axis.Vertical, _bodyText.PreferredSize.Y + Margins + (string.IsNullOrEmpty(button) ? 0 : ButtonMargins));
        _mainButton.SetOnClickListener(() =>
        {
            CloseSelf();
            Parameters.ButtonAction?.Invoke();
        });
    }

    string TextOf(string loca) => Parameters.Translate ? loca.Translate() : loca;
}

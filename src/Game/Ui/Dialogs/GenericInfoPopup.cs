namespace Hollowmere.Ui;

/// <param name="TitleLoca">A key, or the text itself.</param>
/// <param name="BodyLoca">A key, or the text itself.</param>
/// <param name="ButtonLoca">A key; without one there is no button.</param>
/// <param name="ButtonAction">Called after the popup has been told to close.</param>
/// <param name="Translate">Whether the texts are keys.</param>
[PopupData(PopupIds.GenericInfo)]
public sealed record GenericInfoParameters(string TitleLoca, string BodyLoca, string? ButtonLoca, Action? ButtonAction, bool Translate)
{
    public GenericInfoParameters(string titleLoca, string bodyLoca, bool translate) : this(titleLoca, bodyLoca, null, null, translate) { }

    /// <summary>A photograph of what the text is about.</summary>
    public string? Picture { get; init; }

    /// <summary>The prizes that the text is about.</summary>
    public Reward Prizes { get; init; }
}

/// <summary>Explains something in a few sentences.</summary>
public sealed class GenericInfoPopup : MerrowPopup<GenericInfoParameters>
{
    [Wire] public Text TitleText { get; private set; } = null!;
    [Wire] public Text BodyText { get; private set; } = null!;
    [Wire] public Text ButtonText { get; private set; } = null!;
    [Wire] public Button MainButton { get; private set; } = null!;
    [Wire] UiRect _answers = null!;
    [Wire] Image _scenery = null!;
    [Wire] RewardView _prizes = null!;

    protected override void Init()
    {
        string? button = Parameters.Translate ? Parameters.ButtonLoca : null;
        TitleText.Value = TextOf(Parameters.TitleLoca);
        BodyText.Value = TextOf(Parameters.BodyLoca);
        ButtonText.Value = button.TranslateOrDefault();
        _answers.SetActive(!string.IsNullOrEmpty(button));
        Context.Assets.LoadSprite(_scenery, Parameters.Picture);
        _prizes.SetActive(!Parameters.Prizes.IsEmpty());
        _prizes.Init(Parameters.Prizes);
        MainButton.SetOnClickListener(() =>
        {
            CloseSelf();
            Parameters.ButtonAction?.Invoke();
        });
    }

    string TextOf(string loca) => Parameters.Translate ? loca.Translate() : loca;
}

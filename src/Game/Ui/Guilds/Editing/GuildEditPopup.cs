/*
 * Runs the form for founding a guild or editing one; ChangeType decides which. Init binds the
 * fields to a single GuildSessionData, and each edit is written to it at once. Confirm checks name
 * and description, then opens a waiting popup and sends that same object as a command. The object
 * outlives a repeated Init and is dropped in OnClosed.
 */
using System.Text.RegularExpressions;

namespace Hollowmere.Ui;

public enum GuildChangeType { Creation, Update }

/// <param name="Data">Null for a new guild.</param>
[PopupData(PopupIds.GuildEdit)]
public sealed record GuildEditParameters(GuildData? Data, GuildChangeType ChangeType);

/// <summary>The form of a guild. It works on a copy: nothing changes until the server has accepted it.</summary>
public sealed class GuildEditPopup : MerrowPopup<GuildEditParameters>
{
    [Wire] public Text HeaderText { get; private set; } = null!;
    [Wire] Text _descriptionCountText = null!;
    [Wire] public TextField NameInput { get; private set; } = null!;
    [Wire] public TextField DescriptionInput { get; private set; } = null!;
    [Wire] public NumberInputBehaviour LevelFromInput { get; private set; } = null!;
    [Wire] GuildListField _guildTypeField = null!, _languageField = null!;
    [Wire] public GuildEmblemView Emblem { get; private set; } = null!;
    [Wire] public Button ChangeEmblemButton { get; private set; } = null!;
    [Wire] public Button ConfirmButton { get; private set; } = null!;
    [Wire] BuyButtonBehaviour _createButton = null!;

    /// <summary>The values that the player has entered. They are kept while a shop covers the form.</summary>
    GuildSessionData? _data;

    public override string FaderCategory => "black_50";

    static IGuildModel Guilds => Context.GetModel<IGuildModel>();
    /// <summary>
    /// Made on the first read, from the guild's data or else from the defaults, and the same object
    /// from then on. Once OnClosed has cleared _data, the next read starts from Parameters again.
    /// </summary>
    GuildSessionData Form => _data ??= Parameters.Data?.ToSessionData() ?? NewForm();
    bool IsNew => Parameters.ChangeType == GuildChangeType.Creation;

    /// <summary>
    /// Compares the translated name of each guild language with the native name of the selected
    /// locale. Null if none matches, and NewForm then keeps the default language.
    /// </summary>
    static int? OwnLanguage => Context.Definitions.Get<GuildLanguageDefinition>()?
        .FirstOrDefault(one => one.NameLocaKey.Translate() == LocalizationUtils.GetNativeName(Context.Localization.SelectedLocale))?.Id;

    protected override void Init()
    {
        HeaderText.Value = (IsNew ? "GLD023" : "GLD010").Translate();
        NameInput.SetOnChangedListener(SetName);
        DescriptionInput.SetOnChangedListener(SetDescription);
        // Called by hand to fill the fields: Filter finds that the stored text differs from the
        // field's value and writes it there. For the description this also sets the counter before
        // anything is typed.
        SetName(Form.Name);
        SetDescription(Form.Description);
        Emblem.Init(Form.Emblem);
        ChangeEmblemButton.SetOnClickListener(() => Context.Popups.Open(new GuildEmblemParameters(Form.Emblem)));
        _guildTypeField.Init(GuildUtils.GetGuildTypes(Context), Form.Type, type => Form.Type = type);
        _languageField.Init(GuildUtils.GetGuildLanguages(Context), Form.Language, language => Form.Language = language);
        LevelFromInput.Init(
            Form.LevelFrom, Guilds.GuildsLevelFrom, Context.GetModel<IPlayerModel>().MaxLevel, level => Form.LevelFrom = level);
        ConfirmButton.SetActive(!IsNew);
        ConfirmButton.SetOnClickListener(Confirm);
        _createButton.SetActive(IsNew);
        if (IsNew)
            _createButton.Init(
                new BuyWithArticlesStrategy(
                    new(Context, Guilds.CreationPrice, null, BuyWithArticlesOptions.BuyMissing) { Style = ButtonStyle.Primary }),
                Confirm);
        RegisterEvent<GuildPopupEvents.OnGuildEmblemChanged>(OnGuildEmblemChanged);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _createButton.Clear();
    }

    protected override void OnClosed() => _data = null;

    static GuildSessionData NewForm()
    {
        var form = Guilds.GetDefaultValues();
        form.Language = OwnLanguage ?? form.Language;
        return form;
    }

    void SetName(string typed) => Form.Name = Filter(NameInput, typed, GuildUtils.GuildNameRegex, GuildUtils.MaxGuildNameLength);

    void SetDescription(string typed)
    {
        Form.Description = Filter(DescriptionInput, typed, GuildUtils.GuildDescriptionRegex, GuildUtils.MaxGuildDescriptionLength);
        _descriptionCountText.Value = $"{Form.Description.Length}/{GuildUtils.MaxGuildDescriptionLength}";
    }

    /// <summary>Removes what isn't allowed from a text field, and returns the rest.</summary>
    static string Filter(TextField field, string typed, Regex forbidden, int longest)
    {
        // Rich text characters go first, then whatever the pattern matches.
        string text = forbidden.Replace(StringUtils.Strip(typed, StringUtils.RichTextCharacters)!, "");
        // Cut only after the removal, so that forbidden characters don't use up the length. If #
        // is forbidden and the limit is 5, "ab#cdef" becomes "abcdef" and then "abcde".
        text = text[..Math.Min(text.Length, longest)];
        // Written back only if something was removed or differs, and quietly, since this runs
        // inside the field's own change listener.
        if (text != field.Value) field.SetQuietly(text);
        return text;
    }

    /// <summary>
    /// Form and picture are set from the same value, so the emblem shown is the one that is sent.
    /// </summary>
    void OnGuildEmblemChanged(GuildPopupEvents.OnGuildEmblemChanged e) => Emblem.Init(Form.Emblem = e.Emblem);

    void Confirm()
    {
        // The name is checked first, so if both texts are invalid, only the name is reported.
        // Either failure leaves the form open with its entries.
        if (!GuildUtils.IsGuildNameValid(GuildUtils.Normalize(Form.Name))) Context.Notifications.ShowTranslated("GLD013");
        else if (!GuildUtils.IsGuildDescriptionValid(GuildUtils.Normalize(Form.Description)))
            Context.Notifications.ShowTranslated("GLD032");
        else if (IsNew) Send(new WaitForGuildCreateStrategy(Form, CloseAlone), new CreateGuildInput(Form));
        else Send(new WaitForGuildUpdateStrategy(Form, CloseAlone), new EditGuildInput(Form));
    }

    static void Send(WaitingStrategy wait, ICommandInputData form)
    {
        // The waiting popup opens before the command goes out, so it is already there when the
        // answer comes.
        Context.Popups.Open(new WaitingParameters(wait));
        Context.ProcessCommand(form);
    }
}

namespace Hollowmere.Ui;

[PopupData(PopupIds.ProfileEdit)]
public sealed record ProfileEditParameters;

/// <summary>Changes the player's name and avatar. The avatar changes at once, the name when the server has accepted it.</summary>
public sealed class ProfileEditPopup : MerrowPopup<ProfileEditParameters>
{
    const int PlayerNameMinLength = 5, PlayerNameMaxLength = 20, PlayerNameVulgarismError = 10030;

    [Wire] public Image PlayerAvatarImage { get; private set; } = null!;
    [Wire] public AvatarPickerBehaviour AvatarPicker { get; private set; } = null!;
    [Wire] public TextField PlayerNameInput { get; private set; } = null!;
    [Wire] public Text WarningText { get; private set; } = null!;
    [Wire] Text _hintText = null!;
    [Wire] public ButtonBehaviour OkButton { get; private set; } = null!;

    static IPlayerModel Player => Context.GetModel<IPlayerModel>();
    string TypedName => PlayerNameInput.Value.Trim();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        PlayerNameInput.Changed.Add(OnNameChanged);
        PlayerNameInput.Submitted.Add(_ => OkButton.Get<Button>()!.Click());
    }

    protected override void Init()
    {
        OkButton.Init(() => Confirm().Forget());
        PlayerNameInput.SetQuietly(Player.PlayerName ?? "");
        SetInteraction(true);
        SetWarning(null);
        SetAvatar(Player.Avatar);
        AvatarPicker.Init(Player.Avatar, SetAvatar);
    }

    protected override void OnClose()
    {
        base.OnClose();
        AvatarPicker.MarkAsSeen();
    }

    void OnNameChanged(string text)
    {
        PlayerNameInput.SetQuietly(StringUtils.Strip(text, StringUtils.RichTextCharacters) ?? "");
        SetInteraction(true);
        SetWarning(null);
    }

    void SetInteraction(bool value)
    {
        PlayerNameInput.ReadOnly = !value;
        OkButton.SetEnabled(
            value && (TypedName == Player.PlayerName || TypedName.Length is >= PlayerNameMinLength and <= PlayerNameMaxLength));
    }

    void SetWarning(string? locaKey)
    {
        WarningText.ShowIfNotEmpty(locaKey.TranslateOrDefault());
        _hintText.SetActive(locaKey == null);
    }

    void SetAvatar(int avatarId) => Context.Assets.LoadSprite(PlayerAvatarImage, Context.Definitions.GetOrDefaultAvatar(avatarId));

    async Task Confirm()
    {
        AvatarPicker.Apply();
        string? problem = TypedName == Player.PlayerName ? null : await ChangeName();
        if (problem == null) CloseSelf();
        else SetWarning(problem);
    }

    /// <summary>
    /// Returns null if the server has accepted the name, otherwise the key of a message for the player. The typed name stays in the field.
    /// </summary>
    async Task<string?> ChangeName()
    {
        var backend = Context.CommonApplication!.Backend;
        SetInteraction(false);
        var response = await backend.SendApiCommandAsync<CommandResponseData>(new PlayerChangeNameInput(TypedName));
        SetInteraction(true);
        if (response.Success) backend.HandleResponseData(response);
        return response switch
        {
            { Success: true } => null,
            { Error.Code: PlayerNameVulgarismError } => "GUI822",
            _ => Context.Definitions.Find<StatusCodeDefinition>((int)response.Error.Code)?.NameLocaKey ?? "SYS004",
        };
    }
}

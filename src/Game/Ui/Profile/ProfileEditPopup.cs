namespace Hollowmere.Ui;

[PopupData(PopupIds.ProfileEdit)]
public sealed record ProfileEditParameters;

/// <summary>Changes the player's name and avatar. The avatar changes at once, the name when the server has accepted it.</summary>
public sealed class ProfileEditPopup : MerrowPopup<ProfileEditParameters>
{
    const int PlayerNameMinLength = 5, PlayerNameMaxLength = 20, PlayerNameVulgarismError = 10030;

    [Wire] Image _playerAvatarImage = null!;
    [Wire] AvatarPickerBehaviour _avatarPicker = null!;
    [Wire] TextField _playerNameInput = null!;
    [Wire] Text _warningText = null!, _hintText = null!;
    [Wire] ButtonBehaviour _okButton = null!;

    static IPlayerModel Player => Context.GetModel<IPlayerModel>();
    string TypedName => _playerNameInput.Value.Trim();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _playerNameInput.Changed.Add(OnNameChanged);
        _playerNameInput.Submitted.Add(_ => _okButton.Get<Button>()!.Click());
    }

    protected override void Init()
    {
        _okButton.Init(() => Confirm().Forget());
        _playerNameInput.SetQuietly(Player.PlayerName ?? "");
        SetInteraction(true);
        SetWarning(null);
        SetAvatar(Player.Avatar);
        _avatarPicker.Init(Player.Avatar, SetAvatar);
    }

    protected override void OnClose()
    {
        base.OnClose();
        _avatarPicker.MarkAsSeen();
    }

    void OnNameChanged(string text)
    {
        _playerNameInput.SetQuietly(StringUtils.Strip(text, StringUtils.RichTextCharacters) ?? "");
        SetInteraction(true);
        SetWarning(null);
    }

    void SetInteraction(bool value)
    {
        _playerNameInput.ReadOnly = !value;
        _okButton.SetEnabled(
            value && (TypedName == Player.PlayerName || TypedName.Length is >= PlayerNameMinLength and <= PlayerNameMaxLength));
    }

    void SetWarning(string? locaKey)
    {
        _warningText.ShowIfNotEmpty(locaKey?.Translate() ?? "");
        _hintText.SetActive(locaKey == null);
    }

    void SetAvatar(int avatarId) => Context.Assets.LoadSprite(_playerAvatarImage, Context.Definitions.GetOrDefaultAvatar(avatarId));

    async Task Confirm()
    {
        _avatarPicker.Apply();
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

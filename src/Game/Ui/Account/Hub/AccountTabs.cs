namespace Corvane.Common.OrvelId;

/// <summary>Shows who is signed in, and leads to the account's own pages and to the support.</summary>
public sealed class PlayerProfileTab : TabView<LoginContext>
{
    [Wire] Text _nameText = null!, _orvelIdText = null!;
    [Wire] AvatarView _avatarView = null!;
    [Wire] CharacterColorView _avatarColor = null!;
    [Wire] Button _accountSettingsButton = null!, _copyButton = null!, _feedbackButton = null!, _deleteLinkButton = null!;

    public override void Init()
    {
        _copyButton.SetOnClickListener(() => Device.Clipboard = Context.Login.Profile?.Email ?? "");
        _feedbackButton.SetOnClickListener(() => Context.OpenSupport(OrvelIdSupportNode.Feedback));
        _deleteLinkButton.SetOnClickListener(() => Context.OpenSupport(OrvelIdSupportNode.Delete));
        _accountSettingsButton.SetOnClickListener(Context.OpenWebAuthorizedUrlForCgaProfile);
    }

    protected override void OnShow()
    {
        var profile = Context.Login.Profile;
        (_orvelIdText.Value, _nameText.Value) = (profile?.Email ?? "", profile?.OrvelIdProfile?.Username ?? "");
        SetAvatar();
    }

    void SetAvatar()
    {
        Context.OnConfigLoaded -= SetAvatar;
        var avatar = Context.GetAvatar();
        _avatarColor.Init(avatar.ColorId, avatar.Color, (_, _) => Context.OpenWebAuthorizedUrlForCgaProfile());
        if (avatar.Url is { Length: > 0 } url) _avatarView.LoadImage(url, avatar.Id == null ? null : Context.SpriteCache);
        else Context.OnConfigLoaded += SetAvatar;
    }
}

/// <summary>Lets players choose which mails they want. The choices apply when they are confirmed.</summary>
public sealed class NewsletterOptionsTab : TabView<LoginContext>
{
    const string NewsletterLoca = "ORID035", LogTag = "NewsletterTab";

    [Wire] SwitchButtonBehaviour _optionPrefab = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] Button _confirmButton = null!;
    [Wire] ErrorMessageView _errorMessageView = null!;

    readonly List<SwitchButtonBehaviour> _options = [];

    protected override void OnShow()
    {
        Context.OnConfigLoaded -= OnShow;
        _errorMessageView.ShowError(null);
        _confirmButton.SetActive(false);
        _confirmButton.SetOnClickListener(() => OnConfirmClicked().Forget());
        if (Context.Config == null) Context.OnConfigLoaded += OnShow;
        else if (Context.Login.Profile?.OrvelIdProfile is { } profile) InitOptions(profile);
    }

    void InitOptions(OrvelIdProfile profile)
    {
        Context.Pool.ReturnChildren(_optionPrefab, _optionsParent);
        _options.Clear();
        Add("", NewsletterLoca, profile.HasAllowedMarketing, option =>
        {
            profile.HasAllowedMarketing = option.IsAllowed;
            foreach (var one in _options) one.SetEnabled(option.IsAllowed);
        });
        foreach (var category in Context.Config?.marketing?.categories ?? [])
        {
            bool isAllowed = profile.MarketingCategories?.Find(one => one.Name == category.name)?.Allowed != false;
            _options.Add(Add(category.name ?? "", category.loca, isAllowed, option => Allow(profile, option)));
            _options[^1].SetEnabled(profile.HasAllowedMarketing);
        }
    }

    static void Allow(OrvelIdProfile profile, SwitchButtonBehaviour option)
    {
        (profile.MarketingCategories ??= []).RemoveAll(one => one.Name == option.Category);
        profile.MarketingCategories.Add(new(option.Category) { Allowed = option.IsAllowed });
    }

    SwitchButtonBehaviour Add(string category, string? key, bool isAllowed, Action<SwitchButtonBehaviour> change)
    {
        var option = Context.Pool.Retrieve(_optionPrefab, _optionsParent)!;
        option.Init(category, key.Translate(), isAllowed, changed =>
        {
            change(changed);
            _confirmButton.SetActive(true);
        });
        return option;
    }

    async Task OnConfirmClicked()
    {
        _confirmButton.SetActive(false);
        if (await Context.Login.OrvelId.UpdateProfileAsync(Context.Login.Profile!.OrvelIdProfile!) is not { Success: false } response) return;
        Log.Warning($"Failed to update profile. Reason: {response.Error}", LogTag);
        _errorMessageView.ShowError(response.Error.Message);
        _confirmButton.SetActive(true);
    }
}

/// <summary>The switch for one kind of mail. While the switch is disabled, it keeps its setting but shows neither on nor off.</summary>
public sealed class SwitchButtonBehaviour : Behaviour
{
    [Wire] Text _descriptionText = null!;
    [Wire] Button _button = null!;
    [Wire] UiRect _onIcon = null!, _offIcon = null!, _disabledIcon = null!;

    Action<SwitchButtonBehaviour>? _onStateChanged;

    public string Category { get; private set; } = "";
    public bool IsAllowed { get; private set; }
    public bool IsEnabled { get; private set; }

    public void Init(string category, string text, bool isAllowed, Action<SwitchButtonBehaviour> onStateChanged)
    {
        (Category, IsAllowed, _descriptionText.Value, _onStateChanged) = (category, isAllowed, text, onStateChanged);
        SetEnabled(true);
    }

    public void SetEnabled(bool state)
    {
        IsEnabled = state;
        _button.SetOnClickListener(state ? ToggleState : static () => { });
        UpdateVisuals();
    }

    void ToggleState()
    {
        IsAllowed = !IsAllowed;
        UpdateVisuals();
        _onStateChanged?.Invoke(this);
    }

    void UpdateVisuals()
    {
        _disabledIcon.SetActive(!IsEnabled);
        _onIcon.SetActive(IsEnabled && IsAllowed);
        _offIcon.SetActive(IsEnabled && !IsAllowed);
    }
}

/// <summary>A question whose answer is shown after a click.</summary>
public sealed class FAQuestionBehaviour : Behaviour
{
    [Wire] Button _button = null!;
    [Wire] Text _content = null!;
    [Wire] Corvane.Common.Utils.Flipper _arrow = null!;

    public void SetExpand(bool value)
    {
        _content.SetActive(value);
        _arrow.FlipVertically(value);
    }

    protected override void WhenEnabled()
    {
        _button.SetOnClickListener(() => SetExpand(!_content.Object.Active));
        SetExpand(false);
    }
}

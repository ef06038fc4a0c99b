namespace Corvane.Common.OrvelId;

/// <summary>Shows who is signed in, and leads to the account's own pages and to the support.</summary>
public sealed class PlayerProfileTab : TabView
{
    [Wire] Text _nameText = null!, _orvelIdText = null!;
    [Wire] Image _avatarImage = null!;
    [Wire] Button _accountSettingsButton = null!, _copyButton = null!, _feedbackButton = null!, _deleteLinkButton = null!;

    BackendFacade Backend => Context.CommonApplication!.Backend;

    public override void OnShow()
    {
        var profile = Account.Login.Profile!;
        (_orvelIdText.Value, _nameText.Value) = (profile.Email ?? "", profile.OrvelIdProfile?.Username ?? "");
        LoadAvatar(profile.OrvelIdProfile?.AvatarUrl).Forget();
        _copyButton.SetOnClickListener(() => Device.Clipboard = profile.Email ?? "");
        _feedbackButton.SetOnClickListener(() => OpenSupport("feedback"));
        _deleteLinkButton.SetOnClickListener(() => OpenSupport("delete"));
        _accountSettingsButton.SetOnClickListener(() =>
        {
            Context.EventTracking.SendHubInteraction("profile");
            new WebAuthorizedUrlOpener(Backend).OpenOrvelIdProfile();
        });
    }

    /// <summary>Loads the avatar each time, since the player may have changed it, or use another account.</summary>
    async Task LoadAvatar(string? url)
    {
        if (string.IsNullOrEmpty(url) || await Backend.DownloadAsync(url) is not { Bytes: { } picture }) return;
        var avatar = await Assets.ReadSprite(picture);
        if (_avatarImage.Alive()) _avatarImage.Sprite = avatar;
    }

    void OpenSupport(string node) =>
        Backend.OpenSupport(Context.Definitions.GetSetting("orvel_id", $"support_node_{node}").Value is { Length: > 0 } own ? own : node);
}

/// <summary>Lets players choose which mails they want. The choices apply when they are confirmed.</summary>
public sealed class NewsletterOptionsTab : TabView
{
    [Wire] ToggleBehaviour _optionPrefab = null!;
    [Wire] UiRect _optionsParent = null!;
    [Wire] Button _confirmButton = null!;

    readonly List<ToggleBehaviour> _options = [];

    public override void OnShow()
    {
        if (Account.Login.Profile?.OrvelIdProfile is not { } profile) return;
        Context.Pool.ReturnChildren(_optionPrefab, _optionsParent);
        _options.Clear();
        Add("ORID035", profile.HasAllowedMarketing, isOn => ShowCategories(profile.HasAllowedMarketing = isOn));
        foreach (var category in Account.Config?.marketing?.categories ?? [])
        {
            bool isAllowed = profile.MarketingCategories?.Find(one => one.Name == category.name)?.Allowed != false;
            _options.Add(Add(category.loca, isAllowed, isOn => Allow(profile, category.name ?? "", isOn)));
        }
        ShowCategories(profile.HasAllowedMarketing);
        _confirmButton.SetActive(false);
        _confirmButton.SetOnClickListener(() => Confirm(profile).Forget());
    }

    static void Allow(OrvelIdProfile profile, string category, bool isAllowed)
    {
        (profile.MarketingCategories ??= []).RemoveAll(one => one.Name == category);
        profile.MarketingCategories.Add(new(category) { Allowed = isAllowed });
    }

    ToggleBehaviour Add(string? key, bool isOn, Action<bool> change)
    {
        var option = Context.Pool.Retrieve(_optionPrefab, _optionsParent)!;
        option.Init(isOn, key.Translate(), value =>
        {
            change(value);
            _confirmButton.SetActive(true);
        });
        return option;
    }

    void ShowCategories(bool value)
    {
        foreach (var option in _options) option.SetActive(value);
    }

    async Task Confirm(OrvelIdProfile profile)
    {
        _confirmButton.SetActive(false);
        if (await Account.Login.OrvelId.UpdateProfileAsync(profile) is not { Success: false } response) return;
        Log.Warning($"Failed to update profile. Reason: {response.Error}", "NewsletterTab");
        Parent.ShowError(response.Error.Message);
        _confirmButton.SetActive(true);
    }
}

/// <summary>A question whose answer is shown after a click.</summary>
public sealed class FAQuestionBehaviour : Behaviour
{
    [Wire] Button _button = null!;
    [Wire] Text _content = null!;
    [Wire] Corvane.Common.Utils.Flipper _arrow = null!;

    protected override void WhenEnabled()
    {
        _button.SetOnClickListener(() => SetExpand(!_content.Object.Active));
        SetExpand(false);
    }

    void SetExpand(bool value)
    {
        _content.SetActive(value);
        _arrow.FlipVertically(value);
    }
}

namespace Hollowmere.Ui;

[PopupData(PopupIds.GuildPlayerSearch)]
public sealed record GuildPlayerSearchParameters;

/// <summary>Finds players to invite. Without a name it shows some who look for a guild.</summary>
public sealed class GuildPlayerSearchPopup : MerrowPopup<GuildPlayerSearchParameters>
{
    [Wire] DynamicVirtualLayout<PlayerData> _results = new();
    [Wire] TextField _nameInput = null!;
    [Wire] LoadingButtonBehaviour _searchButton = null!;
    [Wire] UiRect _nobody = null!;

    public override string FaderCategory => "black_50";

    protected override void Init()
    {
        _nameInput.SetQuietly("");
        _nameInput.SetOnSubmittedListener(_ => Search());
        _nobody.SetActive(false);
        _results.Init(Context.Pool, Comparer<PlayerData>.Create(static (_, _) => 0));
        _searchButton.Init(new WaitForPlayerSearchStrategy(Context, Show), Search);
        Search();
    }

    void Search()
    {
        _searchButton.SetLoading(true);
        Context.ProcessCommand(new QueryPlayersInput(_nameInput.Value));
    }

    void Show(List<PlayerData> players)
    {
        _results.Set(players);
        _results.ContentTransform.AnchoredPosition = default;
        _nobody.SetActive(players.Count == 0);
    }
}

/// <summary>A player who was found, with a button that invites them or cancels the invitation.</summary>
public sealed class GuildPlayerSearchResultView : RefreshingView, IVirtualLayoutElement<PlayerData>
{
    [Wire] PlayerPortrait _face = null!;
    [Wire] Text _nameText = null!, _stateText = null!;
    [Wire] LoadingButtonBehaviour _inviteButton = null!;

    PlayerData? _player;

    public Component Component => this;
    public bool IsHandled(PlayerData data) => true;

    public void Init(PlayerData data)
    {
        _player = data;
        Refresh();
    }

    protected override void WhenCreated() => RefreshOn<GuildEvents.OnMembersUpdated>();

    void InitInviteButton(bool isInvited)
    {
        _inviteButton.Init(
            new WaitForInviteStrategy(Context, Refresh), isInvited ? ButtonStyle.Destructive : ButtonStyle.Secondary, OnInviteClicked);
        _inviteButton.SetContentLocalized(isInvited ? "GUI105" : "GLD050");
    }

    /// <summary>Invites the player, or cancels the invitation.</summary>
    void OnInviteClicked()
    {
        var guilds = Context.GetModel<IGuildModel>();
        string id = _player!.StorageId!;
        Context.ProcessCommand(
            guilds.IsInvited(id) ? new CancelGuildInviteInput(guilds.GuildId!, id) : new SendGuildInviteInput(guilds.GuildId!, id));
    }

    protected override void Refresh()
    {
        if (_player is not { StorageId: { } id }) return;
        var guilds = Context.GetModel<IGuildModel>();
        bool isInvited = guilds.IsInvited(id), isOurs = guilds.Current?.GetMember(id) != null,
            isTaken = !string.IsNullOrEmpty(_player.GuildId);
        _face.Init(_player);
        _nameText.Value = _player.Name ?? "";
        _stateText.Value = (isOurs ? "guild.is_ours" : isTaken ? "guild.is_taken" : isInvited ? "GLD052" : "GLD054").Translate();
        _inviteButton.SetActive(!isOurs && !isTaken && guilds.GuildId != null);
        InitInviteButton(isInvited);
    }
}

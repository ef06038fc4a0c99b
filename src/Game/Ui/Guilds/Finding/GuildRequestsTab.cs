namespace Hollowmere.Ui;

/// <summary>For a player without a guild: those that said yes, those that invite him, and those whose answer he waits for.</summary>
public sealed class GuildRequestsTab : PopupTab
{
    [Wire] UiRect _requestsParent = null!, _teaserVisuals = null!;
    [Wire] GuildJoinRequestView _joinRequestPrefab = null!;
    [Wire] GuildInviteView _invitePrefab = null!;
    [Wire] CanvasGroup _offers = null!;
    [Wire] LastLook _before = null!;
    [Wire] Button _createGuildButton = null!, _joinGuildButton = null!;

    IGuildModel Guilds => Context.GetModel<IGuildModel>();

    public override bool HasContent() => Guilds.Current == null;

    protected override void OnShow()
    {
        _createGuildButton.SetOnClickListener(() => Context.Popups.Open(new GuildEditParameters(null, GuildChangeType.Creation)));
        _joinGuildButton.SetOnClickListener(() => (Parent as GuildPopup)?.SelectTab(GuildTabs.Search));
        UpdateRequestsAndInvites();
        RegisterEvent<GuildEvents.OnJoinRequestsUpdated>(OnChanged);
        RegisterEvent<GuildEvents.OnInvitesUpdated>(OnChanged);
    }

    void OnChanged<TEvent>(TEvent e)
    {
        _before.Take(_offers);
        UpdateRequestsAndInvites();
    }

    void UpdateRequestsAndInvites()
    {
        Context.Pool.ReturnChildren(_joinRequestPrefab, _requestsParent);
        Context.Pool.ReturnChildren(_invitePrefab, _requestsParent);
        if (!HasContent()) return;
        var requests = Guilds.JoinRequests.ToLookup(static request => request.Status == JoinRequestStatus.Accepted);
        foreach (var request in requests[true]) Context.Pool.Retrieve(_joinRequestPrefab, _requestsParent)!.Init(request);
        foreach (var invite in Guilds.Invites) Context.Pool.Retrieve(_invitePrefab, _requestsParent)!.Init(invite);
        foreach (var request in requests[false]) Context.Pool.Retrieve(_joinRequestPrefab, _requestsParent)!.Init(request);
        _teaserVisuals.ShowWhenHere(Guilds.JoinRequests.Count + Guilds.Invites.Count == 0);
        (Parent as GuildPopup)?.Preview(null);
    }
}

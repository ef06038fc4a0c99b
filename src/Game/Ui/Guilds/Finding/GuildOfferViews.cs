namespace Hollowmere.Ui;

/// <param name="Order">Its place in the list; those with the same one are sorted by their ids.</param>
/// <param name="Content">A <see cref="GuildJoinRequest"/> or a <see cref="GuildInvite"/>.</param>
public readonly record struct GuildOffer(int Order, object Content) : IComparable<GuildOffer>
{
    string Id => Content is GuildInvite invite ? invite.Id : ((GuildJoinRequest)Content).Id;

    public int CompareTo(GuildOffer other) => (Order, Id).CompareTo((other.Order, other.Id));
    public bool Equals(GuildOffer other) => Id == other.Id;
    public override int GetHashCode() => Id.GetHashCode();
}

/// <summary>
/// A guild that has invited or accepted the player, or that the player has asked to join, with the buttons to accept and to decline. It
/// counts as seen once it has left the screen.
/// </summary>
public abstract class GuildOfferView : RefreshingView, IVirtualLayoutElement<GuildOffer>
{
    [Wire] GuildFacts _facts = null!;
    [Wire] Text _infoText = null!;
    [Wire] UiRect _notification = null!;
    [Wire] LoadingButtonBehaviour _acceptButton = null!, _rejectButton = null!;
    [Wire] Button _guildInfoButton = null!;

    string? _guildId;

    [Wire] protected Color HighlightColor { get; private set; }
    protected abstract string Info { get; }

    public Component Component => this;
    public abstract bool IsHandled(GuildOffer data);
    public abstract void Init(GuildOffer data);

    protected abstract void MarkAsSeen();

    /// <param name="guildId">The guild that the offer is from.</param>
    /// <param name="isNew">Whether it has a badge.</param>
    /// <param name="yes">The command that accepts the offer; null as long as there is nothing to accept.</param>
    /// <param name="no">The command that declines or withdraws.</param>
    protected void Init(string guildId, bool isNew, ICommandInputData? yes, ICommandInputData no)
    {
        _guildId = guildId;
        _notification.SetActive(isNew);
        _acceptButton.SetActive(yes != null);
        _acceptButton.Init(new WaitForGuildJoinStrategy(Context, _rejectButton.Enable), () => Answer(yes!, _rejectButton));
        _rejectButton.Init(new WaitForRequestUpdateStrategy(Context, guildId, _acceptButton.Enable), () => Answer(no, _acceptButton));
        _rejectButton.SetContentLocalized(yes != null ? "GUI1032" : "GUI105");
        Context.Guild.Get(guildId, requestMembers: false);
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<GuildEvents.OnGuildReceived>(e => e.GuildId == _guildId);
        RefreshOn<PlayerEvents.OnPlayerReceived>();
    }

    protected override void Refresh()
    {
        if (_guildId == null) return;
        _infoText.Value = Info;
        _infoText.ShowWhenHere(_infoText.Value != "");
        var guild = Context.Guild.Get(_guildId);
        _facts.ShowWhenHere(guild != null);
        if (guild == null) return;
        _facts.Init(guild);
        _guildInfoButton.SetOnClickListener(() => Context.Popups.Open(new GuildInfoParameters(guild)));
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        if (_guildId != null && Context.Scheduler != null) MarkAsSeen();
    }

    void Answer(ICommandInputData answer, ButtonBehaviour other)
    {
        other.Disable();
        Context.ProcessCommand(answer);
    }
}

public sealed class GuildJoinRequestView : GuildOfferView
{
    GuildJoinRequest _request = null!;

    protected override string Info => IsAccepted ? "GLD034".Translate().Colorize(HighlightColor) : "guild.asked".Translate();

    bool IsAccepted => _request.Status == JoinRequestStatus.Accepted;

    public override bool IsHandled(GuildOffer data) => data.Content is GuildJoinRequest;

    public override void Init(GuildOffer data)
    {
        _request = (GuildJoinRequest)data.Content;
        Init(_request.GuildId, IsAccepted && !Context.Guild.WasJoinRequestSeen(_request.Id),
            IsAccepted ? new ConfirmGuildJoinRequestInput(_request.GuildId) : null, new CancelGuildJoinRequestInput(_request.GuildId));
    }

    protected override void MarkAsSeen()
    {
        if (IsAccepted) Context.Guild.MarkJoinRequestAsSeen(_request.Id);
    }
}

public sealed class GuildInviteView : GuildOfferView
{
    GuildInvite _invite = null!;

    protected override string Info => Context.Player.Latest(_invite.SourceId) is { } host
        ? "GLD035".Translate(StringUtils.Strip(host.Name, StringUtils.RichTextCharacters).Colorize(HighlightColor))
        : "";

    public override bool IsHandled(GuildOffer data) => data.Content is GuildInvite;

    public override void Init(GuildOffer data)
    {
        _invite = (GuildInvite)data.Content;
        Init(_invite.GuildId, !Context.Guild.WasInviteSeen(_invite.Id),
            new AcceptGuildInviteInput(_invite.GuildId), new RejectGuildInviteInput(_invite.GuildId));
    }

    protected override void MarkAsSeen() => Context.Guild.MarkInviteAsSeen(_invite.Id);
}

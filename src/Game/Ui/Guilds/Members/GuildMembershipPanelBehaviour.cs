namespace Hollowmere.Ui;

/// <summary>Shows the button that joins or leaves a guild, or the reason why the player can't join.</summary>
public sealed class GuildMembershipPanelBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] LoadingButtonBehaviour _joinButton = null!, _leaveButton = null!;
    [Wire] Text _joinInfoText = null!;
    [Wire] Color _highlightColor;

    IGuildModel Guilds => Context.GetModel<IGuildModel>();

    public void Init(GuildData guild)
    {
        var player = Context.GetModel<IPlayerModel>().GetPlayer();
        var welcome = Welcome(guild);
        var failure = Guilds.CanJoin(guild, player);
        if (welcome != null && failure is not (GuildJoinFailure.AlreadyInGuild or GuildJoinFailure.GuildFull))
            failure = GuildJoinFailure.None;
        _leaveButton.SetActive(player.GuildId == guild.Id);
        _joinButton.SetActive(failure == GuildJoinFailure.None);
        _joinInfoText.ShowIfNotEmpty(failure.GetJoinFailureReason(Context, guild.LevelFrom));
        if (player.GuildId == guild.Id) _leaveButton.Init(new WaitForGuildLeaveStrategy(Context), () => OnLeaveGuildClicked(guild));
        else if (welcome != null) Offer("GLD045", new WaitForGuildJoinStrategy(Context), welcome);
        else if (Context.Definitions.Get<GuildTypeDefinition>(guild.Type).AllowsDirectJoin)
            Offer("GLD045", new WaitForGuildJoinStrategy(Context), new JoinGuildInput(guild.Id));
        else Offer("GLD041", new WaitForRequestUpdateStrategy(Context, guild.Id), new SendGuildJoinRequestInput(guild.Id));
    }

    /// <summary>Returns the command that joins the guild if it has invited or accepted the player already; otherwise null.</summary>
    ICommandInputData? Welcome(GuildData guild) =>
        Guilds.Invites.Any(invite => invite.GuildId == guild.Id) ? new AcceptGuildInviteInput(guild.Id)
        : Guilds.JoinRequests.Any(request => request.GuildId == guild.Id && request.Status == JoinRequestStatus.Accepted)
            ? new ConfirmGuildJoinRequestInput(guild.Id)
            : null;

    void Offer(string wordKey, LoadingButtonStrategy wait, ICommandInputData wish)
    {
        _joinButton.Init(wait, () => Context.ProcessCommand(wish));
        _joinButton.SetContentLocalized(wordKey);
    }

    void OnLeaveGuildClicked(GuildData guild)
    {
        if (!GuildUtils.AskToLeave(Context, guild, _leaveButton.StopLoading, _highlightColor)) ScheduleOnNextTick(_leaveButton.StopLoading);
    }
}

namespace Hollowmere.Ui;

/// <summary>The part of <see cref="GuildUtils"/> that needs the user interface: questions, messages and lists to choose from.</summary>
public static class GuildDialogs
{
    internal const string Picture = "film/guild-yard";

    extension(GuildUtils)
    {
        /// <summary>
        /// Asks whether the player wants to leave the guild, or to close it as its last member. Returns false for a leader who still has
        /// members: they are only told to hand over the guild.
        /// </summary>
        public static bool AskToLeave(PresentationContext context, GuildData guild, Action? onCanceled, Color highlightColor)
        {
            if (guild.Members.Count == 1)
                GuildUtils.ShowDisbandDialog(
                    context, guild.Name, () => context.ProcessCommand(new DisbandGuildInput(guild.Id)), onCanceled, highlightColor);
            else if (context.GetModel<IGuildModel>().PlayerRole is not { IsSuperAdmin: true })
                GuildUtils.ShowLeaveDialog(
                    context, guild.Name, () => context.ProcessCommand(new LeaveGuildInput(guild.Id)), onCanceled, highlightColor);
            else
            {
                context.Popups.Open(
                    new GenericInfoParameters("GUI379", "GLD060", "guild.to_members", () => ShowMembers(context), Translate: true)
                    {
                        Picture = Picture,
                    });
                return false;
            }
            return true;
        }

        public static void ShowLeaveDialog(
            PresentationContext context, string guildName, Action onConfirmed, Action? onCanceled, Color highlightColor) =>
            Ask(context, ("GLD057", "GLD058", "GLD046"), guildName.Colorize(highlightColor), onConfirmed, onCanceled, isLast: false);

        public static void ShowDisbandDialog(
            PresentationContext context, string guildName, Action onConfirmed, Action? onCanceled, Color highlightColor) =>
            Ask(context, ("GLD062", "GLD063", "GLD065"), guildName.Colorize(highlightColor), onConfirmed, onCanceled, isLast: true);

        public static void ShowKickDialog(PresentationContext context, Action onRead) => Tell(context, "GLD091".Translate(), onRead);

        public static void ShowRoleChangeDialog(PresentationContext context, int newRole, int oldRole)
        {
            if (newRole == 0 || oldRole == 0) return;
            string role = context.Definitions.Get<GuildRoleDefinition>(newRole).NameLocaKey.Translate();
            Tell(context, (newRole > oldRole ? "GLD102" : "GLD103").Translate(role));
        }

        public static List<DropdownValue> GetGuildTypes(PresentationContext context) =>
        [
            .. context.Definitions.Get<GuildTypeDefinition>()!.OrderBy(type => type.Ordering)
                .Select(type => new DropdownValue(type.NameLocaKey.Translate(), type.DescriptionLocaKey.Translate(), type.Id)),
        ];

        public static List<DropdownValue> GetGuildLanguages(PresentationContext context) =>
        [
            .. context.Definitions.Get<GuildLanguageDefinition>()!.OrderBy(language => language.Id)
                .Select(language => new DropdownValue(language.NameLocaKey.Translate(), null, language.Id)),
        ];
    }

    public static string GetJoinFailureReason(this GuildJoinFailure failure, PresentationContext context, int levelFrom) => failure switch
    {
        GuildJoinFailure.GuildFull => "GLD040".Translate(),
        GuildJoinFailure.PlayerLevelTooLow => context.Localization.Translate(LocaKeys.LevelXNeeded, levelFrom),
        GuildJoinFailure.GuildClosed => "GLD048".Translate(),
        GuildJoinFailure.RequestAlreadySent => "GLD042".Translate(),
        _ => "",
    };

    /// <summary>Shows the members of the player's own guild, one of whom they can make its leader.</summary>
    static void ShowMembers(PresentationContext context)
    {
        if (context.Popups.Get<GuildPopup>() is not { } guild)
        {
            context.ScreenNavigator.NavigateToGuild(GuildTabs.Management);
            return;
        }
        context.Popups.CloseAbove(guild);                                // such as the profile, from which the player may have come
        guild.SelectTab(GuildTabs.Management);
    }

    static void Ask(
        PresentationContext context, (string Header, string Question, string Yes) keys, string guild, Action onConfirmed,
        Action? onCanceled, bool isLast) =>
        context.Popups.Open(new MessageBoxParameters
        {
            Holds = () => context.GetModel<IGuildModel>().Current is { Members.Count: var count } && count == 1 == isLast,
            Header = keys.Header.Translate(),
            Message = keys.Question.Translate(guild),
            Picture = Picture,
            Button1 = new("GLD064".Translate(), ButtonStyle.Secondary, onCanceled),
            Button2 = new(keys.Yes.Translate(), ButtonStyle.Destructive, onConfirmed),
            OnClose = onCanceled,
        });

    static void Tell(PresentationContext context, string message, Action? onRead = null) => context.Popups.Open(new MessageBoxParameters
    {
        Header = "hud.guild".Translate(),
        Message = message,
        Picture = Picture,
        Button1 = new("GUI177".Translate(), ButtonStyle.Secondary, onRead),
        OnClose = onRead,
    });
}

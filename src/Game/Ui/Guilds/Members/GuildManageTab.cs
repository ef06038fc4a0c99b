namespace Hollowmere.Ui;

/// <summary>All members of the player's guild.</summary>
public sealed class GuildManageTab : PopupTab
{
    [Wire] GuildMemberList _members = null!;

    GuildData? Guild => Context.GetModel<IGuildModel>().Current;

    public override bool HasContent() => Guild != null;

    protected override void OnShow()
    {
        Refresh();
        RegisterEvent<GuildEvents.OnGuildUpdated>(OnChanged);
        RegisterEvent<GuildEvents.OnMembersUpdated>(OnChanged);
    }

    void OnChanged<TEvent>(TEvent e) => Refresh();

    void Refresh()
    {
        if (Guild is { } guild) _members.Init(guild);
    }
}

namespace Hollowmere.Ui;

/// <summary>The player's guild in full: what it says of itself, how one gets in, and all its members.</summary>
public sealed class GuildManageTab : PopupTab
{
    [Wire] GuildFacts _facts = null!;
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
        if (Guild is not { } guild) return;
        _facts.Init(guild);
        _members.Init(guild);
    }
}

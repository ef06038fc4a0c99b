namespace Hollowmere.Ui;

/// <summary>Shows one member. A click opens their profile, where they can be promoted or removed.</summary>
public sealed class GuildMemberView : RefreshingView, IVirtualLayoutElement<GuildMemberEntry>
{
    [Wire] PlayerPortrait _face = null!;
    [Wire] Text _playerName = null!, _roleText = null!, _lastActiveAtText = null!, _pointsText = null!;
    [Wire] UiRect _ownMark = null!, _points = null!, _words = null!;
    [Wire] Button _infoButton = null!;

    GuildMemberEntry? _entry;

    public Component Component => this;
    public bool IsHandled(GuildMemberEntry data) => true;

    public void Init(GuildMemberEntry data)
    {
        _entry = data;
        _infoButton.SetOnClickListener(() => Context.Player.ShowProfile(data.Member.StorageId));
        Refresh();
    }

    protected override void WhenCreated()
    {
        RefreshOn<PlayerEvents.OnPlayerReceived>(e => e.StorageId == _entry?.Member.StorageId);
        RefreshOn<PlayerEvents.OnPlayerAvatarChanged>();
        RefreshOn<PlayerEvents.OnPlayerNameChanged>();
    }

    protected override void Refresh()
    {
        if (_entry is not var (points, member)) return;
        var (player, role) = (Context.Player.Latest(member.StorageId), Context.Definitions.Get<GuildRoleDefinition>(member.Role));
        bool isOwn = Context.GetModel<IPlayerModel>().IsLocal(member.StorageId);
        _face.Init(player);
        _words.ShowWhenHere(player != null);
        _ownMark.SetActive(isOwn);
        _playerName.Value = player?.Name ?? "";
        (_roleText.Value, _roleText.Color) = (role.NameLocaKey.Translate(), role.Color);
        _lastActiveAtText.Value = isOwn || player == null ? "" : Context.LastVisit(player.LastActiveAt);
        _points.SetActive(points != GuildMemberEntry.NoPoints);
        _pointsText.Value = $"{points:N0}";
        RefreshAt(Context.ServerTime.AddMinutes(1));  // the time since the last visit grows, and the member may come back
    }
}

public static class PlayerTexts
{
    /// <summary>Returns a text that tells how long ago another player was last in the game.</summary>
    public static string LastVisit(this PresentationContext context, DateTime time) => time == DateTime.MinValue ? "-"
        : context.ServerTime - time is { TotalMinutes: >= 1 } ago
            ? "GLD085".Translate(ago.FromNow(units: 1))
        : "guild.here".Translate();
}

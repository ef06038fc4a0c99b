namespace Hollowmere.Ui;

/// <summary>An entry of the member list. Those with the most points come first, then those with the highest role.</summary>
/// <param name="Contribution">The member's points in this season; <see cref="NoPoints"/> if none are shown.</param>
public readonly record struct GuildMemberEntry(int Contribution, GuildMember Member)
{
    public const int NoPoints = -1;

    public static readonly IComparer<GuildMemberEntry> Order = Comparer<GuildMemberEntry>.Create(static (a, b) =>
        a.Contribution != b.Contribution ? b.Contribution.CompareTo(a.Contribution)
        : a.Member.Role != b.Member.Role ? b.Member.Role.CompareTo(a.Member.Role)
        : StringComparer.OrdinalIgnoreCase.Compare(a.Member.StorageId, b.Member.StorageId));

    public static readonly IEqualityComparer<GuildMemberEntry> SameMember = EqualityComparer<GuildMemberEntry>.Create(
        static (a, b) => a.Member.StorageId == b.Member.StorageId,
        static one => one.Member.StorageId.GetHashCode(StringComparison.Ordinal));
}

/// <summary>Lists the members of a guild, and in the player's own guild also their season points.</summary>
public sealed class GuildMemberList : RefreshingView
{
    [Wire] DynamicVirtualLayout<GuildMemberEntry> _membersLayout = new();
    [Wire] CanvasGroup _scrollList = null!;
    [Wire] CrossFader _before = null!;
    [Wire] Text _membersHeaderText = null!, _competitionText = null!;

    /// <summary>Shown for a guild that nobody belongs to any more, such as on an old leaderboard.</summary>
    [Wire] UiRect? _disbandedText;

    GuildData? _guild;
    BoardId _boardId;
    bool _hasPoints, _isSeen;

    /// <summary>Whether the list still waits for the members' points, which determine their order.</summary>
    bool _isWaiting;

    /// <summary>Whether points are still to come: everybody who has a guild takes part in the current season.</summary>
    bool AwaitsPoints => _isWaiting && _guild?.Id == Context.GetModel<IGuildModel>().GuildId && Context.HasFeature(Feature.Seasons)
        && Context.GetModel<ISeasonModel>().Current?.Activity.IsPlayable(Context.ServerTime) == true;

    public void Init(GuildData guild)
    {
        if (guild.Id != _guild?.Id)
        {
            Begin();
            _isWaiting = true;
        }
        _guild = guild;
        Refresh();
    }

    void Begin()
    {
        _hasPoints = false;
        _membersLayout.Init(Context.Pool, GuildMemberEntry.Order, GuildMemberEntry.SameMember);
        _membersLayout.ContentTransform.AnchoredPosition = default;
    }

    /// <summary>
    /// Also follows the season and its competitions: for the first member of a guild, these, and with them the leaderboard, begin only
    /// after joining.
    /// </summary>
    protected override void WhenCreated()
    {
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e => e.Id == _boardId);
        RefreshOn<SeasonEvents.OnSeasonChanged>();
        RefreshOn<CompetitionEvents.OnCompetitionAdded>();
    }

    /// <summary>Keeps the points up to date, since the others earn some while the list is open.</summary>
    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _isSeen = true;
        Schedule(KeepUpdated, 1, 1);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        _isSeen = false;
    }

    void KeepUpdated()
    {
        _isWaiting = false;
        if (_membersLayout.Count == 0) Refresh();
        else if (_guild != null) FindBoard(_guild);
    }

    protected override void Refresh()
    {
        if (_guild == null) return;
        var board = FindBoard(_guild);
        _competitionText.ShowWhenHere(board != null);
        // The points change nearly every place, so the list is rebuilt and fades over.
        if (board != null && !_hasPoints && _membersLayout.Count > 0)
        {
            if (_isSeen) _before.Turn(_scrollList);
            Begin();
        }
        _hasPoints = board != null;
        _disbandedText.SetActiveSafe(_guild.Members.Count == 0 && _guild.MemberCount == 0);
        _membersHeaderText.Value = $"{"GLD012".Translate()} {_guild.MemberCount}/{Context.GetModel<IGuildModel>().MaxMembers}";
        if (board != null || _membersLayout.Count > 0 || !AwaitsPoints)
            _membersLayout.OverlapSet(_guild.Members.Select(member => new GuildMemberEntry(PointsOf(member, board), member)));
    }

    LeaderboardData? FindBoard(GuildData guild)
    {
        if (guild.Id != Context.GetModel<IGuildModel>().GuildId
            || Context.GetModel<ICompetitionModel>().Find(ContentCategory.Guild, CompetitionScope.Global) is not { } season) return null;
        _boardId = new(LeaderboardCategory.GlobalGuildContribution, season.Id, guild.Id);
        return Context.GetModel<ILeaderboardModel>().Get(_boardId) is { Progresses.Count: > 0 } board ? board : null;
    }

    static int PointsOf(GuildMember member, LeaderboardData? board) =>
        (int)(board?.Progresses.Find(row => row.FirebaseUid == member.StorageId)?.Progress ?? GuildMemberEntry.NoPoints);
}

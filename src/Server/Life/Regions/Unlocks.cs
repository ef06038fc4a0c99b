namespace Hollowmere.Server;

/// <summary>
/// Unlocks content as soon as the player has reached its level and completed the stories and the tutorial sequence that it requires.
/// </summary>
sealed class Unlocks(GameServer server) : Life
{
    readonly IReadOnlyList<UnlockRow> _rows = server.Content.Get<UnlockRow>();

    public override void Replenish(Player player)
    {
        var unlocks = player.Model.Get<UnlockedContentModel>();
        int level = player.Model.Get<PlayerModel>().Level;
        foreach (var row in _rows)
            if (row.LevelFrom <= level && !unlocks.IsAdded(row.Id) && row.Stories.All(place => IsTold(player, place))
                && (row.Sequence == "" || player.Model.Get<TutorialModel>().IsTutorialSequenceCompleted(row.Sequence)))
                player.Send(new ContentUnlockedData { UnlockedContent = new() { DefinitionId = row.Id, UnlockedAt = player.Time } });
    }

    static bool IsTold(Player player, int place) => player.Model.Get<JobLocationModel>().GetLine(place) is { Sequence: > 0 };

    [Table("server_unlock")]
    sealed class UnlockRow : DefinitionBase
    {
        [Column("unlocked_content_id")] public int Id { get; set; }
        [Column("level_from")] public int LevelFrom { get; set; }
        [Column("stories")] public string StoriesRaw { get; set; } = "";
        [Column("sequence")] public string Sequence { get; set; } = "";

        public int[] Stories => field ??= DefinitionUtils.ParseInts(StoriesRaw, ';');
    }
}

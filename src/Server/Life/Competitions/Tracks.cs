namespace Hollowmere.Server;

/// <summary>The tracks of rewards of everything that is repeated: challenges, seasons and prestiges.</summary>
static class Tracks
{
    /// <summary>Adds points to a track; does nothing for track 0.</summary>
    public static void Add(Player player, int track, int points)
    {
        if (points > 0 && player.Model.Get<MilestoneModel>().ById(track) is { } known)
            player.Send(new MilestoneChangedData { MilestoneId = track, MilestoneProgress = known.Progress + points });
    }

    /// <summary>Resets tracks, which is only possible when the game starts.</summary>
    /// <param name="records">The player's models.</param>
    /// <param name="tracks">The ids of the tracks.</param>
    /// <param name="uncounted">
    /// Rewards that the player has yet to receive. Articles among them still count as progress on the tracks that collect these articles.
    /// </param>
    /// <returns>What the player has reached but not taken, including the chests behind a track's end.</returns>
    public static List<Item> Close(Player player, InitialData records, IReadOnlyList<int> tracks, IReadOnlyList<Item>? uncounted = null)
    {
        var held = records.Of<MilestonesSessionData>()?.Milestones ?? [];
        var unlocks = records.Of<UnlockedContentsSessionData>()?.UnlockedContents ?? [];
        int level = records.Of<PlayerSessionData>()?.PlayerLevel ?? 1;
        List<Item> left = [];
        var definitions = tracks.Select(player.Server.Definitions.Get<MilestoneDefinition>).ToList();
        bool hasPass = definitions.Exists(track =>
            track.UnlockedById > 0 && unlocks.Exists(unlock => unlock.DefinitionId == track.UnlockedById));
        foreach (var track in definitions)
        {
            bool isOwned = track.UnlockedById == 0 || unlocks.RemoveAll(unlock => unlock.DefinitionId == track.UnlockedById) > 0;
            var state = held.Find(one => one.MilestoneId == track.Id) ?? new() { MilestoneId = track.Id };
            held.Remove(state);
            state.MilestoneProgress += uncounted?.Where(item => item.Id == ItemCategory.Article && item.Value == track.ArticleIdToCollect)
                .Sum(item => item.Amount) ?? 0;
            if (isOwned) left.AddRange(LeftOn(new(state, track), player.Server.Definitions.RegionAt(level), hasPass));
        }
        return left;
    }

    /// <summary>
    /// Marks the rewards of a free track that the player has reached as claimed, and returns those that they had not taken. Their progress
    /// stays. This is only possible when the game starts.
    /// </summary>
    public static List<Item> Empty(Player player, InitialData records, int track)
    {
        if (records.Of<MilestonesSessionData>()?.Milestones.Find(one => one.MilestoneId == track) is not { } state) return [];
        var known = new MilestoneData(state, player.Server.Definitions.Get<MilestoneDefinition>(track));
        int level = records.Of<PlayerSessionData>()?.PlayerLevel ?? 1;
        state.LastClaimedMilestone = known.RewardDefinitions.Count(row => row.MarkAmount <= known.Progress);
        return [.. LeftOn(known, player.Server.Definitions.RegionAt(level), hasPass: false)];
    }

    /// <summary>
    /// Returns what the player has reached but not taken on one track. Chests are sold with the pass, which also doubles the articles of
    /// the free track.
    /// </summary>
    static IEnumerable<Item> LeftOn(MilestoneData track, RegionDefinition? region, bool hasPass)
    {
        var reached = track.RewardDefinitions.Where(row => row.Level > track.ClaimedMilestoneLevel && row.MarkAmount <= track.Progress);
        int chests = track.Definition.UnlockedById == 0 ? 0 : track.GetUnclaimedChestCount();
        int times = hasPass && track.Definition.AllowVideoReward ? 2 : 1;
        return region.Scale(new([.. reached.Select(row => row.Reward)]))
            .Select(item => item.Id == ItemCategory.Article ? item.WithAmount(item.Amount * times) : item)
            .Concat(Enumerable.Repeat(track.PassDefinition, chests).SelectMany(pass => pass!.EndlessChestReward));
    }
}

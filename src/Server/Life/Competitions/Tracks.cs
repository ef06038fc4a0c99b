namespace Hollowmere.Server;

/// <summary>The reward tracks of what comes round again: challenges, seasons and prestige.</summary>
static class Tracks
{
    const int LostProperty = 2;

    /// <summary>Nothing for track 0.</summary>
    public static void Add(Player player, int track, int points)
    {
        if (points > 0 && player.Model.Get<MilestoneModel>().ById(track) is { } known)
            player.Send(new MilestoneChangedData { MilestoneId = track, MilestoneProgress = known.Progress + points });
    }

    /// <summary>When the game starts: the tracks begin anew, and what was reached but not taken comes as a gift.</summary>
    public static void Close(Player player, InitialData records, IEnumerable<int> tracks, GiftMetadata? reason = null)
    {
        var held = (records.GetValueOrDefault("milestones") as MilestonesSessionData)?.Milestones ?? [];
        var unlocks = (records.GetValueOrDefault("unlocked_contents") as UnlockedContentsSessionData)?.UnlockedContents ?? [];
        List<Reward> left = [];
        foreach (var track in tracks.Select(player.Server.Definitions.Get<MilestoneDefinition>))
        {
            bool isOwned = track.UnlockedById == 0 || unlocks.RemoveAll(unlock => unlock.DefinitionId == track.UnlockedById) > 0;
            if (held.Find(one => one.MilestoneId == track.Id) is not { } state) continue;
            held.Remove(state);
            if (isOwned)
                left.AddRange(from row in track.Rewards
                    where row.Level > state.LastClaimedMilestone && row.MarkAmount <= state.MilestoneProgress select row.Reward);
        }
        if (left.Count == 0) return;
        int level = (records.GetValueOrDefault("player") as PlayerSessionData)?.PlayerLevel ?? 1;
        var reward = player.Server.Definitions.RegionAt(level).Scale(new(left));
        Give(records, Envelopes.Prize(player, reward, Guid.NewGuid().ToString(), LostProperty, reason));
    }

    /// <summary>When the game starts, where no command can be sent.</summary>
    public static void Give(InitialData records, GiftAddedData gift)
    {
        var gifts = records.GetValueOrDefault("gifts") as GiftsSessionData ?? new();
        gifts.Gifts.Add(WireJson.Read<GiftSessionData>(WireJson.Write(gift.Gift))!);         // as the game will read it
        records["gifts"] = gifts;
    }
}

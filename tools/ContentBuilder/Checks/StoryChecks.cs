/*
 * Follows what opens locked content and places, and reports what can never open.
 * UnlocksHaveATrigger compares unlocks with their sources, NoPlaceWaitsForItself removes places
 * step by step until only blocked ones are left, and ChaptersAreWhole matches the chapters of
 * stories with jobs in both directions. The checks share no state and can run in any order.
 */
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that everything that is locked can be opened.</summary>
static class StoryChecks
{
    public static void UnlocksHaveATrigger(GameContent game)
    {
        var passes = game["milestone"].Select(track => track.Int("unlocked_by"))    // passes are bought, so nothing else has to unlock them
            .Concat(game["reward_pass"].Select(pass => pass.Int("deluxe_unlock_id"))).ToHashSet();
        // Item.Unlock marks a reward that opens something, and its Value is the id of what it
        // opens.
        var won = game["milestone_reward"].SelectMany(row => GameContent.Items(row, "rewards"))
            .Where(item => item.Id == Item.Unlock).Select(item => item.Value).ToHashSet();
        foreach (var row in game["unlocked_content"]
            .Where(row => game.Find("server_unlock", row.Int("id")) == null
                && !passes.Contains(row.Int("id")) && !won.Contains(row.Int("id"))))
            game.Error(row.At("@"), "nothing ever opens this: say in server_unlock.csv when it does");
        // A level_from equal to TopLevel is still within reach.
        foreach (var row in game["server_unlock"].Where(row => row.Int("level_from") > game.Economy.TopLevel))
            game.Error(row.At("level_from"), $"no player gets beyond level {game.Economy.TopLevel}");
    }

    /// <summary>
    /// Checks that no places wait for each other: the stories of places open other places. Those that are left when no more can open wait
    /// for themselves.
    /// </summary>
    public static void NoPlaceWaitsForItself(GameContent game)
    {
        var waiting = game["job_location_v2"].ToDictionary(place => place.Int("job_location_id"), place => StoriesBefore(game, place));
        // Each round opens the places that wait for no place still in the dictionary. If B waits
        // for A, and C and D for each other, A goes first, then B, and C and D stay. ToList is
        // needed because the loop removes entries.
        while (waiting.Where(place => !place.Value.Exists(waiting.ContainsKey)).Select(place => place.Key).ToList() is { Count: > 0 } open)
            foreach (int place in open) waiting.Remove(place);
        // Places that merely depend on such a ring are reported as well. First always finds a
        // story, or the place would have been removed.
        foreach (var (place, stories) in waiting)
            game.Error(game.Find("job_location_v2", place)!.At("unlocked_by"),
                $"this place can never open: it waits for the story of {game.Name("job_location_v2", stories.First(waiting.ContainsKey))}, which waits for it");
    }

    /// <summary>
    /// Unlocks without a row in server_unlock are dropped by OfType, so they hold no place back
    /// here.
    /// </summary>
    static List<int> StoriesBefore(GameContent game, Row place) =>
        [.. place.Ints("unlocked_by").Select(unlock => game.Find("server_unlock", unlock)).OfType<Row>()
            .SelectMany(unlock => unlock.Ints("stories"))];

    public static void ChaptersAreWhole(GameContent game)
    {
        var told = game["server_job"].Where(row => row.Int("level") > 0)
            .ToLookup(row => row.Int("job_location_id"), row => row.Int("level"));
        // Chapters count from 1: with a max_level of 3 and jobs for 1 and 3, chapter 2 is
        // reported. A place without jobs gets an empty list from the lookup.
        foreach (var place in game["job_location_v2"])
            foreach (int chapter in Enumerable.Range(1, place.Int("max_level")).Except(told[place.Int("job_location_id")]))
                game.Error(place.At("max_level"), $"server_job.csv has no job for chapter {chapter} of this story");
        // If the place is not found, the comparison with null is false and nothing is reported
        // here.
        foreach (var job in game["server_job"])
            if (game.Find("job_location_v2", job.Int("job_location_id"))?.Int("max_level") < job.Int("level"))
                game.Error(job.At("level"), "the story of this place ends before this chapter: see max_level in job_location_v2.csv");
    }
}

/*
 * Goes through the regions and compares them with the trains, stops, stories, boxes and map spots
 * that refer to them. CountUp looks at numbering and opening levels, HaveABoxWhenLeft at the boxes
 * on offer, and AreWhole at the contents of each region, ending with a walk over its quest map in
 * CheckMap. CountUp and AreWhole only take regions whose content_category is 1. A region without
 * trains gives a note instead of errors, so it does not stop the build.
 */
using ContentBuilder.Working;

namespace ContentBuilder.Checks;

/// <summary>Checks that each region has everything that it needs, unless it has no trains yet.</summary>
static class RegionChecks
{
    const int LeastTrains = 16, LeastStories = 3;

    public static void CountUp(GameContent game)
    {
        int id = 0, level = 0;
        foreach (var row in game["region"].Where(row => row.Int("content_category") == 1))
        {
            id++;
            if (row.Int("id") != id || row.Int("ordering") != id)
                game.Error(row.At("id"), $"this is region {id}: id and ordering must both say so");
            // As level starts at 0, the first region must open at level 1 or later. Equal levels
            // are refused too.
            if (row.Int("level_from") <= level) game.Error(row.At("level_from"), "a region opens later than the one before");
            level = row.Int("level_from");
        }
    }

    /// <summary>
    /// Checks that a box sells trains of each earlier region. Other boxes follow the player to the next region, but the places in the
    /// earlier ones still ask for their rare trains.
    /// </summary>
    public static void HaveABoxWhenLeft(GameContent game)
    {
        // Only boxes that some offer_container row names are counted. Each must exist in
        // container, or this line throws.
        var sold = game["offer_container"].SelectMany(offer => offer.Ints("containers"))
            .SelectMany(box => game.Find("container", box)!.Ints("train_region")).ToHashSet();
        // The region with the highest number is exempt, as no player can have left it for a later
        // one.
        foreach (int region in game.Economy.Regions.Where(region => region != game.Economy.Regions.Max() && !sold.Contains(region)))
            game.Error(
                GameContent.FileOf("offer_container"),
                $"no box brings trains of {game.Name("region", region)} to a player who has gone on");
    }

    public static void AreWhole(GameContent game)
    {
        foreach (var row in game["region"].Where(row => row.Int("content_category") == 1))
        {
            int region = row.Int("id"), trains = game["train"].Count(train => train.Int("region") == region);
            string name = game.Name("region", region);
            if (trains == 0)
            {
                game.Report.Note($"{name} opens at level {row.Int("level_from")} and is still empty");
                // Skips the rest, so that an unfinished region is not reported for missing stops,
                // stories or map.
                continue;
            }
            if (trains < LeastTrains) game.Error(GameContent.FileOf("train"), $"{name} has fewer than {LeastTrains} trains");
            if (!game["destination"].Exists(stop => stop.Int("article_id") == Articles.Gold && stop.Int("region_id") == region))
                game.Error(GameContent.FileOf("destination"), $"{name} has no stop that pays gold");
            if (game["job_location_v2"].Count(place => place.Int("region_id") == region && place.Int("max_level") > 0) < LeastStories)
                game.Error(GameContent.FileOf("job_location_v2"), $"{name} tells fewer than {LeastStories} stories");
            CheckMap(game, row, name);
        }
    }

    /// <summary>Checks that the quest map has one start, from which all its places can be reached.</summary>
    static void CheckMap(GameContent game, Row region, string name)
    {
        // Spot ids may repeat between maps but not within one, where ToDictionary would throw.
        var spots = game["server_map_spot"].Where(spot => spot.Text("map_id") == region.Text("map_id"))
            .ToDictionary(spot => spot.Int("spot_id"));
        // A start is a spot that no connection names. If all spots lie on a ring, such as 1 to 2
        // and 2 to 1, there is none.
        var starts = spots.Keys.Except(spots.Values.SelectMany(spot => spot.Ints("connections"))).ToList();
        if (starts.Count != 1)
        {
            game.Error(
                region.At("map_id"),
                $"the quest map of {name} needs exactly one start, a spot to which no other leads; it has {starts.Count}");
            return;
        }
        var reached = new HashSet<int>();
        var next = new Stack<int>(starts);
        // Add is false for a spot seen before, which ends the walk on rings. A connection to a
        // spot outside this map is marked as reached but leads no further.
        while (next.TryPop(out int spot))
            if (reached.Add(spot) && spots.TryGetValue(spot, out var row))
                foreach (int other in row.Ints("connections")) next.Push(other);
        // With one start, what is left hangs on a ring of its own: given 1 to 2, 3 to 4 and 4 to
        // 3, the start is 1, and 3 and 4 are reported.
        foreach (var (spot, row) in spots.Where(spot => !reached.Contains(spot.Key)))
            game.Error(row.At("spot_id"), $"no way leads to {game.Name("map_spot", spot)}");
    }
}

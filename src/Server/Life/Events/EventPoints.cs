/*
 * Gathers gains in the player's notes and turns them into track progress later. The handler that
 * Join registers adds each gain to one note per track, and Replenish empties those notes into
 * milestone changes. Both sides have to build the key with Uncounted.
 */
namespace Hollowmere.Server;

/// <summary>
/// Counts what the player earns of an event's article towards its tracks, until the event expires: wherever it comes from, and even if it
/// is spent.
/// </summary>
sealed class EventPoints(GameServer server) : Life
{
    readonly ILookup<int, MilestoneDefinition> _tracks = server.Definitions.Get<MilestoneDefinition>()!
        .Where(track => track.Category == MilestoneCategory.Event && !CountsTasks(server, track))
        .ToLookup(track => track.ArticleIdToCollect);

    public override void Join(Player player) => player.EventAggregator.Register<WarehouseEvents.OnArticleChanged>(evt =>
    {
        if (evt.Amount <= 0 || !_tracks.Contains(evt.ArticleId)) return;
        var running = player.OpenEvents().Where(data => data.IsActivated).SelectMany(data => data.Milestones);
        // Intersect returns a track once, even if several running events name it, so a gain is not
        // doubled.
        foreach (int track in running.Intersect(_tracks[evt.ArticleId].Select(track => track.Id)))
            player.Notes[Uncounted(track)] += evt.Amount;
    });

    public override void Replenish(Player player)
    {
        // Expired events are included, so points noted before the expiry still arrive.
        foreach (int track in player.Events().SelectMany(data => data.Milestones))
        {
            if (player.Notes[Uncounted(track)] is not (> 0 and var earned)) continue;
            player.Notes[Uncounted(track)] = 0;
            // The message carries the new total, not the gain: progress 40 with gains of 5 and 3
            // sends 48.
            int progress = player.Model.Get<MilestoneModel>().ById(track)!.Progress + (int)earned;
            player.Send(new MilestoneChangedData { MilestoneId = track, MilestoneProgress = progress });
        }
    }

    static bool CountsTasks(GameServer server, MilestoneDefinition track) =>
        server.Definitions.Get<TaskListDefinition>()!.Any(list => list.MilestoneId == track.Id);

    static string Uncounted(int track) => $"points for {track}";
}

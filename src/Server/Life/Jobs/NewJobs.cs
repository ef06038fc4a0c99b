namespace Hollowmere.Server;

/// <summary>Every open place offers a job: the next chapter of its story, then work that never ends.</summary>
sealed class NewJobs : Life
{
    readonly List<JobLocationDefinition> _places;
    readonly ILookup<int, JobRow> _rows;

    public NewJobs(GameServer server)
    {
        _places = server.Definitions.Get<JobLocationDefinition>()!.FindAll(place => !place.IsOfGuild);
        _rows = server.Content.Get<JobRow>().ToLookup(row => row.JobLocationId);
        After<CollectJobRewardInput>((player, command) => MoveOn(player, command.JobLocationId));
    }

    public override void Tend(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        var taken = new List<JobData>();
        player.Model.Get<JobModel>().GetJobs(taken);
        foreach (var place in _places)
            if (_rows.Contains(place.Id) && taken.TrueForAll(job => job.JobLocationId != place.Id) && IsOpen(player, place, level))
                Offer(player, place, level);
    }

    static bool IsOpen(Player player, JobLocationDefinition place, int level) =>
        place.LevelFrom <= level && (!place.BelongsToEvent || player.Plays(place.EventId))
        && player.Model.Get<UnlockedContentModel>().AreClaimed(place.UnlockedBy, out _);

    /// <summary>The jobs of an event end with it.</summary>
    void Offer(Player player, JobLocationDefinition location, int level)
    {
        int place = location.Id;
        var end = player.Model.Get<EventModel>().Get(location.EventId)?.Activity.EndsAt ?? default;
        if (player.Model.Get<JobLocationModel>().GetLine(place) is not { } line)
            player.Send(new UpdateJobLocationCommand.Data(line = new(place, Level: 1, Sequence: 0)));
        var fitting = _rows[place].Where(row => row.Sequence == line.Sequence && (row.Level == 0 || row.Level == line.Level)
            && row.LevelFrom <= level && level <= row.LevelTo).ToList();
        if (Draw.One(player.Chance["jobs"], fitting, row => row.Weight) is { } job)
            player.Send(new NewJobReceivedData { Job = job.Make(line, end) });
    }

    /// <summary>Behind the last chapter the place has its everyday work, which tells nothing.</summary>
    void MoveOn(Player player, int place)
    {
        if (player.Model.Get<JobLocationModel>().GetLine(place) is not { Sequence: 0 } line) return;
        int chapters = _places.Find(one => one.Id == place)?.MaxLevel ?? 0;
        if (line.Level == chapters) player.Count("finish_place", 1);
        if (chapters > 0)
            player.Send(new UpdateJobLocationCommand.Data(line.Level < chapters ? line with { Level = line.Level + 1 } : new(place, 0, 1)));
    }
}

namespace Hollowmere.Server;

/// <summary>
/// What a guild has built at the places where it works. Each job that the guild completes takes the building at the job's place a step
/// further.
/// </summary>
readonly struct GuildBuildings(GameServer server, Guild guild)
{
    public List<GuildQuestDocument> All =>
        server.Documents.All<GuildQuestDocument>(Paths.Quests(guild.Id)).ConvertAll(quest => quest.Fields);

    public void Build(int place)
    {
        int next = (server.Documents.Get<GuildQuestDocument>(PathOf(place))?.Milestone ?? 0) + 1;
        if (next <= LastOf(place)) Keep(place, next);
    }

    /// <summary>Gives a simulated guild what it has built before the player came. Something is always left to do.</summary>
    public void Begin()
    {
        foreach (var place in server.Guilds.Work)
            if (Dice.Of(guild.Id).With(place.Key).Below(LastOf(place.Key)) is > 0 and var built) Keep(place.Key, built);
    }

    int LastOf(int place) => server.Definitions.Find<RegionQuestDefinition>(place)?.Milestones.LastOrDefault()?.Milestone ?? 0;
    void Keep(int place, int milestone) => server.Documents.Set(PathOf(place), new GuildQuestDocument(place, milestone));
    string PathOf(int place) => Paths.In(Paths.Quests(guild.Id), place.ToString(CultureInfo.InvariantCulture));
}

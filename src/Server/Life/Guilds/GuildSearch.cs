namespace Hollowmere.Server;

/// <summary>Finds guilds and players. The game reads their documents itself.</summary>
static class GuildSearch
{
    const int MostResults = 15;

    /// <summary>Returns guilds that would take the player: the largest first, but with some chance that changes every day.</summary>
    public static Answer Recommend(Request request, Session session) => Search(request, session, me =>
    {
        var today = Dice.Of(me).With(request.Server.Clock.Now.Date.Ticks);
        return request.Server.Guilds.All().Where(guild => WouldTake(guild, me))
            .OrderByDescending(guild => guild.Document.MemberCount * today.With(guild.Id).Between(0.5, 1)).Select(guild => guild.Id);
    });

    public static Answer Guilds(Request request, Session session) => Search(request, session, me =>
        WireJson.Read<GuildSearchRequestData>(request.Query("q")) is { } wanted
            ? request.Server.Guilds.All()
                .Where(guild => Fits(guild.Document, wanted) && (wanted.CheckRequirements != true || WouldTake(guild, me)))
                .OrderByDescending(guild => guild.Document.MemberCount).Select(guild => guild.Id)
            : []);

    /// <summary>Finds players by name. Those who can be invited come first; without a name, only they are returned.</summary>
    public static Answer Players(Request request, Session session) => Search(request, session, me =>
    {
        string name = request.Query("q").Trim();
        bool IsFree(PlayerDocument player) => player.GuildId is null && player.Level >= request.Server.Guilds.LevelFrom;
        return request.Server.Documents.All<PlayerDocument>(Paths.Players)
            .Where(player => player.Id != me && (name == "" ? IsFree(player.Fields) : Holds(player.Fields.Name, name)))
            .OrderByDescending(player => IsFree(player.Fields)).ThenByDescending(player => player.Fields.Level).Select(player => player.Id);
    });

    static Answer Search(Request request, Session session, Func<string, IEnumerable<string>> find) =>
        request.Server.Save.InTransaction(() =>
        {
            request.Server.Guilds.CreateDocuments();
            return Answer.Ok(new IdListWrapper { Ids = [.. find(request.Server.Players.StorageIdOf(session.Player)).Take(MostResults)] });
        });

    static bool WouldTake(Guild guild, string player) =>
        (guild.Type.AllowsDirectJoin || guild.Type.AllowsJoinRequest) && guild.CheckApplicant(player) == GuildStatus.Done;

    static bool Fits(GuildDocument guild, GuildSearchRequestData wanted) =>
        (wanted.Name is null || Holds(guild.Name, wanted.Name.Trim())
            || guild.ShortId.Equals(wanted.ShortId?.Trim(), StringComparison.OrdinalIgnoreCase))
        && guild.MemberCount >= (wanted.MinMembers ?? 0) && guild.MemberCount <= (wanted.MaxMembers ?? int.MaxValue)
        && guild.Type == (wanted.GuildType ?? guild.Type)
        && (wanted.Language is null || guild.Language == wanted.Language || guild.Language == GuildLanguageDefinition.Any);

    static bool Holds(string? name, string part) => name?.Contains(part, StringComparison.OrdinalIgnoreCase) == true;
}

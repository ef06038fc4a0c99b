namespace Hollowmere.Server;

/// <summary>Enters the player into competitions, and turns what they do into points.</summary>
sealed class Scores : Life
{
    readonly Scoring _scoring;
    readonly Standings _standings;
    readonly HashSet<int> _goods, _tokens;

    public Scores(GameServer server)
    {
        (_scoring, _standings) = (new(server), new(server));
        var counted = server.Definitions.Get<CompetitionDefinition>()!.Select(row => row.RequiredArticleId).Where(id => id != 0)
            .ToLookup(id => server.Definitions.Get<ArticleDefinition>(id).WagonType != "");
        (_goods, _tokens) = ([.. counted[true]], [.. counted[false]]);
        Handle<StartCompetitionInput>(Enrol);
    }

    /// <summary>
    /// Counts articles as points. Goods only count when a train brings them: otherwise players could get points by buying goods, or by
    /// taking them back from a factory.
    /// </summary>
    public override void Join(Player player)
    {
        player.EventAggregator.Register<TrainEvents.OnTrainUnloaded>(evt =>
        {
            if (evt.IsCollected && _goods.Contains(evt.Article.Id)) player.Count(Scoring.Earning(evt.Article.Id), evt.Article.Amount);
        });
        player.EventAggregator.Register<WarehouseEvents.OnArticleChanged>(evt =>
        {
            if (_tokens.Contains(evt.ArticleId)) player.Count(Scoring.Earning(evt.ArticleId), evt.Amount);
        });
    }

    /// <summary>
    /// Updates the points in competitions between guilds after the player has changed their guild: only points for the present guild count,
    /// and the game uses them to show the expected reward.
    /// </summary>
    public override void Replenish(Player player)
    {
        foreach (var competition in player.Model.Get<CompetitionModel>().All)
            if (competition is { ContentCategory: ContentCategory.Guild, Progress.Progress: var known }
                && competition.Activity.IsPlayable(player.Time) && known != GuildBoards.PointsOf(player, competition))
                Tell(player, competition, 0);
    }

    public override void Count(Player player, IReadOnlyDictionary<string, int> done)
    {
        foreach (var competition in player.Model.Get<CompetitionModel>().All)
        {
            if (!competition.Activity.IsPlayable(player.Time) || competition is { EnrolledAt: null, WaitsToBeJoined: true }) continue;
            int points = _scoring.Points(competition.RelatedTaskListId, done)
                + done.GetValueOrDefault(Scoring.Earning(competition.Definition.RequiredArticleId));
            if (points == 0) continue;
            Tell(player, competition, points);
            Tracks.Add(player, competition.RelatedMilestoneId, points);
        }
    }

    Refusal Enrol(Player player, StartCompetitionInput question)
    {
        if (player.Model.Get<CompetitionModel>().Find(question.CompetitionId) is not { } competition) return Refusal.NotHere;
        if (competition.EnrolledAt is not null) return Refusal.None;
        if (!competition.Activity.HasStarted(player.Time + Player.Blur) || competition.HasEnrollExpired(player.Time))
            return Refusal.NotHere;
        Tell(player, competition, 0);
        return Refusal.None;
    }

    void Tell(Player player, CompetitionData competition, int more)
    {
        bool isOfGuilds = competition.ContentCategory == ContentCategory.Guild;
        if (isOfGuilds && player.Server.Guilds.Of(player.StorageId) is { } guild)
            player.Notes[GuildBoards.PointsFor(guild.Id, competition)] += more;
        float points = isOfGuilds ? GuildBoards.PointsOf(player, competition) : (competition.Progress?.Progress ?? 0) + more;
        var row = Standings.RowOf(player, points, player.Time);
        row.LeaderboardGroupId = competition.Scope;
        if (Payouts.Pays(competition.Definition) && !isOfGuilds)
            _standings.OfPlayers(player, competition, row, player.Time);
        player.Send(new PlayerProgressUpdatedData { LeaderBoardId = competition.Id, ProgressData = row });
    }
}

namespace Hollowmere.Server;

/// <summary>
/// Pays the reward for the player's place when a competition has ended. A good place is recorded and raises the company's value.
/// </summary>
sealed class Payouts(GameServer server) : Life
{
    const int Prize = 7;

    readonly Standings _standings = new(server);

    /// <summary>Whether the competition pays by place. One without opponents has a track of rewards instead.</summary>
    public static bool Pays(CompetitionDefinition definition) => definition.Scope != CompetitionScope.Player;

    /// <summary>
    /// Whether the competition still has to pay. A player without points has won nothing, but a guild's competition pays all members.
    /// </summary>
    public static bool IsPayoutDue(CompetitionSessionData run, CompetitionDefinition definition) =>
        run is { EnrolledAt: not null, HasReceivedReward: false } && Pays(definition)
            && (definition.ContentCategory == ContentCategory.Guild || run.Progress?.Progress > 0);

    /// <summary>Returns the competitions in which the player took part, and that have ended but not paid yet.</summary>
    public static List<CompetitionData> Due(Player player) => [.. player.Model.Get<CompetitionModel>().All.Where(competition =>
        competition.Activity.HasEnded(player.Time) && IsPayoutDue(competition.Export(), competition.Definition))];

    /// <summary>Pays the reward for a place; if the player has not earned it, the reward for the last place.</summary>
    public static void Pay(Player player, CompetitionData competition, int position, bool isEarned = true) =>
        player.Send(Envelopes.Prize(player,
            player.Server.Definitions.GetCompetitionReward(competition.RewardType, isEarned ? position : int.MaxValue), competition.Id,
                Prize,
            new CompetitionGiftMetadata
            {
                LeaderboardId = competition.Id,
                Scope = competition.Scope,
                ContentCategory = competition.ContentCategory,
                Position = position,
            }));

    public override void Replenish(Player player)
    {
        foreach (var competition in Due(player).Where(competition => competition.ContentCategory != ContentCategory.Guild))
        {
            var own = Standings.OwnRow(player, competition)!;
            _standings.OfPlayers(player, competition, own, player.Time);
            Pay(player, competition, own.Position);
            RecordPlacement(player, own.Position);
        }
    }

    /// <summary>Records a good place. The id of a kind of placement is the last place that earns it.</summary>
    void RecordPlacement(Player player, int position)
    {
        if (server.Definitions.Get<CompetitionPlacementDefinition>()!.Find(kind => position <= kind.Id) is not { } earned) return;
        List<CompetitionPlacementEntry> before = [];
        player.Model.Get<PlacementsModel>().GetForCompetition(before, entry => entry.DefinitionId == earned.Id);
        int count = before.Sum(entry => entry.Count) + 1;
        player.Send(new CompetitionPlacementChangeData
        {
            Competition = new() { DefinitionId = earned.Id, Count = count, Progress = count * earned.UnitScore },
        });
        player.Send(new CompanyValueChangeData { Value = player.Model.Get<PlayerModel>().GetPlayer().Company.Value + earned.UnitScore });
    }
}

/*
 * Checks how leaderboards are ranked, how a score enrols the player in a competition, which run of
 * a group is shown, and how seasons and their phases follow one another. With starts a game at
 * level 45 from competition runs, and Run derives the dates of a run from its start day. Times are
 * offsets from the shared Start, and tests reach later states by moving the game's clock or by
 * sending server messages.
 */
using Hollowmere.Models.Competitions;
using Hollowmere.Models.Features;
using Hollowmere.Models.Leaderboards;
using Hollowmere.Models.Seasons;

namespace Hollowmere.CoreTests.Model;

public sealed class CompetitionTests
{
    static readonly DateTime Start = TestGame.Start;

    /// <summary>
    /// Position 0 means that the row has no rank. Players 3 and 2 tie at 80 and the earlier update
    /// wins. Player 4 keeps the given 7 and uses up no number, so player 1 becomes 3 and not 4.
    /// </summary>
    [Fact]
    public void Rows_without_a_rank_are_numbered_by_score_then_by_who_was_first()
    {
        ProgressData Row(int player, int score, int minute, int position = 0) =>
            new() { PlayerId = player, Progress = score, LastUpdate = Start.AddMinutes(minute), Position = position };
        var board = new LeaderboardData { Progresses = [Row(1, 50, 0), Row(2, 80, 2), Row(3, 80, 1), Row(4, 60, 0, position: 7)] };

        Assert.Equal([(3, 1), (2, 2), (4, 7), (1, 3)], board.GetSortedProgress().Select(row => (row.PlayerId, row.Position)));
    }

    [Fact]
    public void The_first_score_enrols_and_makes_the_board_stale()
    {
        var game = With(Run("coal_rush", startsInDays: 0));
        var (competitions, boards) = (game.Model.Get<CompetitionModel>(), game.Model.Get<LeaderboardModel>());
        var race = competitions.All[0];
        // The board must exist and be fresh first, or the request for an update at the end would
        // prove nothing about the scores.
        boards.Update(new() { Category = LeaderboardCategory.Competition, LeaderboardId = race.Id, Bracket = "" });
        Assert.True(boards.IsUpToDate(race.Ranking, boards.Now));

        // Two scores arrive, yet the competition is activated once. The later score replaces the
        // earlier, leaving one row with 25 and not 35.
        foreach (int score in (int[])[10, 25])
            game.Receive("LeaderBoard:UpdatePlayerProgress",
                new { LeaderBoardId = race.Id, ProgressData = new { Progress = score, LastUpdate = Start } });

        Assert.Single(game.Dispatch().OfType<CompetitionEvents.OnCompetitionActivated>());
        Assert.True(competitions.HasPlayerJoinedCompetition(race.Id));
        Assert.Equal(25, Assert.Single(boards.Get(race.Ranking)!.Progresses).Progress);
        Assert.Contains(new RequestLeaderboardUpdateInput(race.Ranking, Force: false), game.Environment.Issued);
    }

    [Fact]
    public void Of_a_group_the_one_entered_is_shown_but_never_one_that_has_expired()
    {
        // The first run was entered but expired ten days ago, so it is passed over. Shown builds a
        // new game from the same array on each call, which is why setting EnrolledAt on the second
        // run changes the next answer.
        CompetitionSessionData[] runs = [Run("coal_rush", -14, isEnrolled: true), Run("coal_rush", 0), Run("coal_rush_grand", 0)];
        string Shown()
        {
            List<CompetitionData> shown = [];
            With(runs).Model.Get<CompetitionModel>().GetFilteredByGroup(shown);
            return Assert.Single(shown).Id;
        }

        Assert.Equal("coal_rush_grand 0", Shown());
        runs[1].EnrolledAt = Start;
        Assert.Equal("coal_rush 0", Shown());
    }

    /// <summary>After the season's end its last phase stays.</summary>
    [Theory]
    [InlineData(2.5)]
    [InlineData(3.5)]
    public void Phases_that_the_machine_slept_through_are_skipped_and_the_next_season_follows(double days)
    {
        SeasonSessionData Season(int id, int day) =>
            new($"{id}-0", id, Start.AddDays(day), Start.AddDays(day), Start.AddDays(day + 3), Start.AddDays(day + 4), null);
        PhaseSessionData Phase(int season, int id, int day) => new(season, id, Start.AddDays(day), Start.AddDays(day + 1));
        var game = new TestGame(
            ("game_features", new GameFeaturesSessionData { Features = [new(Feature.Seasons, 12, 30)] }),
            ("seasons", new SeasonsSessionData { Seasons = [Season(1, 0), Season(2, 4)],
                Phases = [Phase(1, 1, 0), Phase(1, 2, 1), Phase(1, 3, 2), Phase(2, 4, 4)] }));
        var seasons = game.Model.Get<SeasonModel>();
        game.Refuse(new ActivateSeasonInput(2));

        game.Pass(TimeSpan.FromDays(days));
        game.Run(new SwitchToNextPhaseInput());
        Assert.Equal(new PhaseId(1, 3), seasons.CurrentPhase!.Id);

        // Brings the clock to day 4.5 in both cases, inside the first phase of season 2, which
        // starts on day 4.
        game.Pass(TimeSpan.FromDays(4.5 - days));
        game.Run(new SwitchToNextSeasonInput());
        Assert.Equal(new PhaseId(2, 4), seasons.CurrentPhase.Id);
        Assert.Equal(2, seasons.GetByContractListId(seasons.Current!.Definition.ContractListId)!.Id);
    }

    static TestGame With(params CompetitionSessionData[] runs) =>
        new(Given.Level(45), ("competitions", new CompetitionsSessionData { Competitions = [.. runs] }));

    /// <summary>
    /// A run lasts three days and expires a day later: one that starts on day -14 finishes on -11
    /// and expires on -10. The id joins name and start day, as in "coal_rush 0", and the tests
    /// compare against it.
    /// </summary>
    static CompetitionSessionData Run(string name, int startsInDays, bool isEnrolled = false) => new()
    {
        CompetitionId = $"{name} {startsInDays}",
        Name = name,
        PresentationDataId = TestGame.Definitions.Get<CompetitionDefinition>(name).PresentationDataId,
        EnrolledAt = isEnrolled ? Start.AddDays(startsInDays) : null,
        StartsAt = Start.AddDays(startsInDays),
        EnrolmentAvailableTo = Start.AddDays(startsInDays + 3),
        FinishesAt = Start.AddDays(startsInDays + 3),
        ExpiresAt = Start.AddDays(startsInDays + 4),
    };
}

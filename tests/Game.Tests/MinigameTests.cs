/*
 * Plays the content of the small games by calculation, so that a changed stage that is unsolvable
 * or wrongly valued fails here. A running game supplies the definitions, and the tests then work
 * on grids and settings made from them, without opening a screen. Rail builder stages are solved
 * click by click, blocks are tried in wagons, and the best rail rush score is computed from the
 * rewards and boosts.
 */
using Hollowmere.Minigames;
using Hollowmere.Models.Boosts;
using Hollowmere.Models.RailBuilder;
using Hollowmere.Models.RailRush;
using Hollowmere.Models.TrainTris;

namespace Hollowmere.GameTests;

/// <summary>Tests that the puzzles in the content can be solved.</summary>
public sealed class MinigameTests : IDisposable
{
    readonly RunningGame _game = new();

    /// <summary>
    /// The definitions can be read only once the game has started. xUnit creates the class anew for
    /// each test, so each has its own game.
    /// </summary>
    public MinigameTests() => _game.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_stage_of_the_rail_builder_can_be_solved_with_its_target_to_spare_and_they_grow_harder()
    {
        var stages = _game.Context.Definitions.Get<RailBuilderStageDefinition>()!;
        var turns = stages.ToDictionary(stage => stage, Solve);

        // The difference is the highest number of clicks allowed: a threshold of 30 and a target
        // of 10 would leave 20. The lower bound of 1 rules out a stage that is solved from the
        // start.
        Assert.All(stages.Where(stage => stage.Category == RailBuilderStageCategory.Turns),
            stage => Assert.InRange(turns[stage], 1, stage.RewardTargetThreshold - stage.RewardTarget));
        var means = stages.GroupBy(stage => stage.Difficulty).OrderBy(level => level.Key).Select(level => level.Average(one => turns[one]));
        Assert.Equal(means.Order(), means);
    }

    [Fact]
    public void A_wagon_takes_blocks_only_where_all_their_places_are_free_and_remembers_its_best()
    {
        // Rows are drawn from the top, so y = 0 is the last one. The wagon has five open cells,
        // and its blocked one is at the top right.
        var wagon = new WagonGrid(1, new() { Rows = ["..#", "..."] });
        var corner = new TrainTrisBlockData { Rows = ["#.", "##"] }.Rotations[0];
        // At x = 2 the corner would stick out on the right. At x = 1 its own gap lies over the
        // blocked cell.
        Assert.False(wagon.CanPlace(corner, new(2, 0)));
        Assert.True(wagon.CanPlace(corner, new(1, 0)));

        Assert.Equal([new(1, 0), new(0, 0), new(2, 1)], new Vector2[] { new(1.6f, 0.1f), new(0.4f, 0.2f), new(2.3f, 0.9f) }
            .Select(hand => wagon.CornerFor(corner, hand)));                  // the first snaps into the gap, the last is too far from it

        wagon.Place(corner, new(1, 0));
        // Three of five open cells are filled, which makes 60 percent, and the two left are too
        // few for another corner.
        Assert.Equal((60, false), (wagon.ScorePercent, wagon.CanPlace(corner)));
        Assert.True(wagon.Remove(new(1, 0)));
        // Only the cell at (1, 0) was emptied, not the whole block: two of five cells make 40
        // percent. The three free cells form a corner again.
        Assert.Equal((40, 60, true), (wagon.ScorePercent, wagon.HighestScorePercent, wagon.CanPlace(corner)));

        // Rotations that look alike count once: a square has one, a bar two and a T four.
        Assert.Equal([1, 2, 4], new List<string>[] { ["##", "##"], ["###"], ["###", ".#."] }
            .Select(rows => new TrainTrisBlockData { Rows = rows }.Rotations.Count));
        var wagons = _game.Context.Definitions.Get<TrainTrisWagonDefinition>()!.Select(static row => TrainTrisWagonData.Of(row)!);
        Assert.All(_game.Context.Definitions.Get<TrainTrisBlockDefinition>()!.Select(static row => TrainTrisBlockData.Of(row)!), block =>
            Assert.All(wagons.Where(one => one.Height > 3), one => Assert.Contains(block.Rotations, new WagonGrid(1, one).CanPlace)));
        Assert.Empty(TrainTrisBlockManager.LoadBlocks([new() { Id = -1 }]));                                      // the block has no shape
    }

    /// <summary>The server refuses higher scores than the table names, so it has to be changed together with the stage.</summary>
    [Fact]
    public void The_most_that_each_rail_rush_can_score_is_known() => Assert.All(_game.Context.Definitions.Get<RailRushStageDefinition>()!,
        stage => Assert.Equal(BestScore(RailRushStageSettings.Of(stage)!), stage.MostScore));

    /// <summary>Returns the score if every train is paid at once, at the station that pays most for it, with all boosts.</summary>
    static int BestScore(RailRushStageSettings stage)
    {
        var boosts = stage.Boosts.FindAll(static boost => boost.Type == RailRushBoostType.ExtraReward);
        float Best(RailRushBoostDefinition boost) => boost.Levels.Max(static level => level.Value);
        // Additions of all boosts are summed, but only one station's speciality counts, because a
        // train is paid at a single station.
        float more = boosts.Where(static boost => boost.Operation == Operation.Addition).Sum(Best)
            + stage.Stations.Max(station => station.Specialization is { } liked ? Best(liked) : 0);
        float factor = boosts.Where(static boost => boost.Operation == Operation.Multiplication)
            .Aggregate(1f, (all, one) => all * Best(one));
        int usual = stage.TasksGeneration.Max(static entry => entry.Definition.RewardAmount);
        // A train of a wave counts at least as much as the best generated one, so the result can't
        // fall below what generated trains would bring.
        var trains = stage.TaskWaves.SelectMany(static wave => wave.Waves)
            .SelectMany(entry => Enumerable.Repeat(Math.Max(usual, entry.Definition.RewardAmount), entry.SpawnCount));
        // Trains of the waves come first, generated ones fill up the rest, and the total cuts off
        // any surplus. Each reward is rounded up before summing: (10 + 5) * 1.5 = 22.5 counts as
        // 23.
        return trains.Concat(Enumerable.Repeat(usual, stage.TotalTaskCount)).Take(stage.TotalTaskCount)
            .Sum(reward => (int)MathF.Ceiling((reward + more) * factor));
    }

    /// <summary>Solves a stage click by click, as a player would, and returns the number of clicks.</summary>
    static int Solve(RailBuilderStageDefinition stage)
    {
        var grid = new RailBuilderGrid(Assets.Load<RailBuilderStage>(RailBuilderStage.Folder + stage.AssetName));
        int clicks = 0;
        foreach (var (index, rotation) in grid.Solve().Where(step => Solver.CanRotate(grid[step.Index].Category)))
        {
            // A straight track looks the same after half a turn, so it needs one click at most.
            // From rotation 3 to 1 the difference is 2, and 2 % 2 = 0 means no click. A negative
            // difference does no harm, as the remainder is only compared with zero.
            int looks = grid[index].Category == TileCategory.Straight ? 2 : RailBuilderGrid.Rotations;
            for (; (grid[index].Rotation - rotation) % looks != 0; clicks++) grid.RotateClockwise(index);
        }
        // Checks the grid itself, so a wrong answer of the solver fails here instead of yielding a
        // number of clicks.
        Assert.True(grid.IsFinished(), $"{stage.AssetName} has no solution");
        return clicks;
    }
}

using Hollowmere.Models.Consumable;
using Hollowmere.Models.Events;
using Hollowmere.Models.RailBuilder;
using Hollowmere.Models.RailRush;
using Hollowmere.Models.Tickets;
using Hollowmere.Models.TrainTris;
using Hollowmere.Models.Tutorial;

namespace Hollowmere.ServerTests;

public sealed partial class EventTests
{
    const int Tracklayers = 10000, Packing = 10003, Game = 1;
    const int MoreTurns = 6, TrackTicket = 28002, Spikes = 28003, PackingTicket = 28004, PackingPoints = 28005;

    RailBuilderBatchData Batch => Model<RailBuilderModel>().ById(Game)!.Batch;

    [Fact]
    public void The_rail_rush_teaches_in_order_pays_by_the_score_and_then_lets_wait()
    {
        var rush = Model<RailRushModel>();
        int gems = Owned(Articles.Gems);
        _client.Do(new StartRailRushInput(rush.GetNextStageId()));
        Assert.Equal((1, false), (rush.GetNextStageId(), rush.IsOnCooldown(_client.ServerTime)));   // an unfinished lesson is repeated
        _client.Do(new FinishRailRushInput(1, Score: 0));
        Assert.Equal((2, gems), (rush.GetNextStageId(), Owned(Articles.Gems)));

        Wait(days: 0.01);
        _client.Do(new StartRailRushInput(2));
        _client.Do(new FinishRailRushInput(2, Score: 210));
        Assert.Equal((true, gems + 5), (rush.IsTutorialFinished, Owned(Articles.Gems)));

        Wait(days: 0.01);
        Assert.True(rush.GetNextStageId() > 2);
        _client.Do(new StartRailRushInput(rush.GetNextStageId()));
        Agree();
        Assert.False(rush.VideoReward.IsEmpty());
        _client.Do(new FinishRailRushWithVideoInput(rush.CurrentStageId, Score: 100));
        Assert.False(_client.Try(new FinishRailRushInput(rush.CurrentStageId, Score: 100)));            // a run is paid once
        Assert.False(_client.Try(new FinishRailRushInput(StageId: 999, Score: 0)));
        Agree();
        Restart();
        Assert.True(Model<RailRushModel>().IsOnCooldown(_client.ServerTime));
    }

    [Fact]
    public void The_rail_builder_takes_tickets_pays_each_stage_once_and_brings_batch_after_batch()
    {
        Wait(days: 1.1);
        Join(Tracklayers);
        var first = Batch;
        int tickets = Owned(TrackTicket);
        Assert.False(_client.Try(new RailBuilderStageStartInput(Game, StageOrdering: 3)));
        Assert.False(_client.Try(new RailBuilderStageFinishInput(Game, Remaining: 0)));
        Assert.False(_client.Try(new RailBuilderBatchClaimRewardInput(Game)));

        _client.Do(new RailBuilderStageStartInput(Game, 1));
        int most = Model<RailBuilderModel>().ById(Game)!.MostRemaining;
        _client.Do(new ConsumeConsumableInput(MoreTurns));
        int more = _client.Model.Definitions.Get<ConsumableDefinition>(MoreTurns).Value;
        Assert.False(_client.Try(new RailBuilderStageFinishInput(Game, most + more + 1)));
        Assert.Equal(0, _client.Model.CommandProcessor.Validate(new RailBuilderStageFinishInput(Game, most + more)).Code);
        _client.Do(new RailBuilderStageFinishInput(Game, Remaining: 0));
        Assert.False(_client.Try(new RailBuilderStageFinishInput(Game, Remaining: 0)));
        Agree();
        Assert.Equal((tickets - 1, 10), (Owned(TrackTicket), Owned(Spikes)));                        // half: no turns were left

        _client.Do(new BuySpecialOfferCommandInput(28001, 28002));
        Agree();
        Assert.Equal(tickets + 4, Owned(TrackTicket));
        for (int stage = 2; stage <= first.Stages.Count; stage++)
        {
            _client.Do(new RailBuilderStageStartInput(Game, stage));
            _client.Do(new RailBuilderStageFinishInput(Game, Remaining: 6));
        }
        _client.Do(new RailBuilderBatchClaimRewardInput(Game));
        Assert.False(_client.Try(new RailBuilderBatchClaimRewardInput(Game)));
        Agree();
        Assert.Equal((2, 1, false), (Batch.Definition.Id, Batch.CurrentStageOrdering, Batch.IsCurrentStageFinished));

        Restart(awayForDays: 7);
        Join(Tracklayers);
        Assert.Equal((1, 0), (Batch.Definition.Id, Owned(Spikes)));
    }

    [Fact]
    public void Packed_wagons_win_crates_by_how_full_they_are_and_only_the_lesson_is_free()
    {
        const int Wagon = TrainTrisWagonDefinition.TutorialWagonId, Carve = 11;
        Wait(days: 4.1);
        Join(Packing);
        int tickets = Owned(PackingTicket), saws = Model<ConsumableModel>().ById(Carve);
        _client.Do(new StartTrainTrisData(Game));
        Assert.False(_client.Try(new FinishTrainTrisData(Game, Wagon, Score: 101, null)));
        Assert.False(_client.Try(new FinishTrainTrisData(Game, Wagon, 100, [.. Enumerable.Repeat(Carve, saws + 1)])));
        _client.Do(new FinishTrainTrisData(Game, Wagon, Score: 59, null));
        Assert.False(_client.Try(new FinishTrainTrisData(Game, Wagon, Score: 59, null)));               // the train has left
        Agree();
        Assert.Equal((tickets, 59, 0), (Owned(PackingTicket), Owned(PackingPoints), Crates().Count));

        _client.Do(new TutorialSequenceCompleteInput(TrainTrisModel.LessonSequence));
        _client.Do(new StartTrainTrisData(Game));
        Assert.Equal(tickets - 1, Owned(PackingTicket));
        _client.Do(new FinishTrainTrisData(Game, Wagon, Score: 85, [Carve]));
        Agree();
        Assert.Equal((2, saws - 1), (Crates().Count, Model<ConsumableModel>().ById(Carve)));
        Restart();
        foreach (var crate in Crates()) _client.Do(new ClaimGiftInput(crate.Id));
        Assert.Empty(Crates());
        Agree();
        for (tickets = Owned(PackingTicket); tickets > 0; tickets--) _client.Do(new StartTrainTrisData(Game));
        Assert.False(_client.Try(new StartTrainTrisData(Game)));
        _client.Do(new PurchaseTicketData("wagon_packing"));                                                  // before the server's answer
        Assert.Equal(1, Owned(PackingTicket));
        Agree();
        Assert.Equal(1, Owned(PackingTicket));
        Restart();
        Assert.False(_client.Try(new FinishTrainTrisData(Game, Wagon, Score: 100, null)));              // the restart has ended that game

        List<GiftData> Crates()
        {
            List<GiftData> crates = [];
            Model<GiftModel>().GetGifts(crates, gift => gift.Type == GiftCategory.TrainTrisWagon, includeUnavailable: false);
            return crates;
        }
    }

    [Fact]
    public void Tickets_that_were_earned_and_not_taken_outlast_their_event_as_all_others_do()
    {
        Wait(days: 4.1);
        int track = Join(Packing).RewardPasses.FreeId;
        int kept = Owned(PackingTicket);
        var mark = Track(track).RewardDefinitions.First(row => row.Reward.Any(static item => item.Value == PackingTicket));
        _client.Do(new AddArticleInput(PackingPoints, mark.MarkAmount));
        Agree();

        Restart(awayForDays: 5);
        Assert.Null(Model<EventModel>().Get(Packing));
        Assert.Equal(kept, Owned(PackingTicket));
        List<GiftData> gifts = [];
        Model<GiftModel>().GetGifts(gifts, gift => gift.Metadata is LeftoverGiftMetadata, includeUnavailable: true);
        _client.Do(new ClaimGiftInput(Assert.Single(gifts).Id));
        Agree();
        Assert.Equal(kept + 1, Owned(PackingTicket));
    }
}

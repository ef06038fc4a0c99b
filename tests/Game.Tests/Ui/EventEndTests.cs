using Hollowmere.Models.Communities;
using Hollowmere.Models.Events;
using Hollowmere.Models.Gifts;

namespace Hollowmere.GameTests;

public sealed class EventEndTests
{
    const int Cup = 26001, Valleys = 1, Regatta = 25003;

    [Fact]
    public void The_end_of_a_cup_shows_its_prizes_and_is_told_again_until_the_player_has_closed_it()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        game.Advance(TimeSpan.FromDays(11));
        game.Until(() => game.Context.GetModel<IEventModel>().Get(Cup) is { IsInitialized: true });
        game.Context.ProcessCommand(new ActivateEventForTeamCommandInput(Cup, Valleys, 1));
        game.Advance(TimeSpan.FromDays(5));
        game.Until(() => game.Context.Popups.IsVisible<EventEndPopup>());

        game.Models.Get<GiftModel>().TryAdd(new()
        {
            Id = $"{game.Context.GetModel<IEventModel>().Get(Cup)!.UniqueId} winners",
            Type = 8,
            Reward = new([new Article(Articles.Gems, 30)]),
            AvailableFrom = game.Context.ServerTime,
            AvailableTo = game.Context.ServerTime.AddDays(1),
            ClaimedAt = game.Context.ServerTime,
            Metadata = new GiftMetadataEnvelope<CommunityWinnersGiftMetadata> { Data = new() { CommunityId = Valleys } },
        });
        game.Until(() => game.Context.Popups.Get<EventEndPopup>()!.GetInChildren<RewardView>()?.Elements
            .Any(static shown => shown.Item is { Value: Articles.Gems, Amount: 30 }) == true);

        game.Until(() => game.Context.GetModel<IEventModel>().Get(Regatta) != null);   // has begun meanwhile, and would be announced
        var events = new List<EventData>();
        game.Context.GetModel<IEventModel>().GetEvents(events);
        game.Context.Event.SaveSeenEvents(events.ConvertAll(static one => one.UniqueId), StorageKeys.HasSeenEventStarted);
        game.Restart();
        game.Play("tap OkButton", "tap DailyRewardPopup/ClaimButton", "until EventEndPopup", "key Escape", "gone EventEndPopup");
        game.Restart();
        game.ExpectNoTurnOf<EventEndPopup>();
    }
}

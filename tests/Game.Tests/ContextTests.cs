/*
 * Checks what the game's context offers to the rest of the game: its queue of actions and its
 * memory of what the player has seen. Each test starts a game of its own, so nothing queued or
 * stored by one reaches another through a shared field. Queue tests let the clock run and watch
 * for effects; the storage test restarts the game and reads back.
 */
namespace Hollowmere.GameTests;

public sealed class ContextTests
{
    [Fact]
    public void Queued_popups_come_one_a_second_and_a_failing_one_does_not_stop_the_others()
    {
        using var game = new RunningGame();
        game.Start();
        var opened = new List<(string Name, double At)>();
        // The delegates are kept in variables because the queue must be given the same one twice
        // to recognise it.
        Action first = () => Open("first"), withdrawn = () => Open("withdrawn");
        Assert.NotNull(game.Context.EnqueueAction(first));
        // An action that is already waiting is refused with null.
        Assert.Null(game.Context.EnqueueAction(first));
        // Disposing the handle withdraws the action before its turn.
        game.Context.EnqueueAction(withdrawn)!.Dispose();
        game.Context.EnqueueAction(() => throw new InvalidOperationException("This popup is broken."));
        game.Context.EnqueueAction(() => Open("last"));
        game.Until(() => opened.Count == 2);
        Assert.Equal(["first", "last"], opened.Select(one => one.Name));
        // Each action has a second to itself, also the broken one between these two. A slow frame may have delayed the first one.
        Assert.True(opened[1].At - opened[0].At >= 1.5);

        void Open(string name) => opened.Add((name, Clock.Real));
    }

    [Fact]
    public void A_queued_popup_waits_until_the_player_lets_go_of_the_map()
    {
        using var game = new RunningGame();
        game.Start();
        // The pull keeps hold of the map until the later drop, and the queue must wait all that
        // time.
        game.Play("until HudPanel", "pull 50%,50% 60 30");
        bool isOpen = false;
        game.Context.EnqueueAction(() => isOpen = true);
        game.Run(3);
        Assert.False(isOpen);
        game.Play("drop");
        game.Until(() => isOpen);
    }

    [Fact]
    public void What_a_player_has_seen_is_remembered_for_that_player()
    {
        using var game = new RunningGame();
        game.Start();
        var storage = game.Context.Storage;
        var spawned = new Dictionary<int, DateTime> { [7] = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc) };
        storage.Save(StorageKeys.PassPromoSpawnTimes, spawned);
        game.Context.PlayerPrefs.SetSeenGoldOffer(spawned[7]);

        game.Restart();
        // The storage is fetched anew from the context after the restart.
        storage = game.Context.Storage;
        Assert.Equal(spawned, storage.Load<Dictionary<int, DateTime>>(StorageKeys.PassPromoSpawnTimes, []));
        Assert.True(game.Context.PlayerPrefs.HasSeenGoldOffer(spawned[7]));
        // An offer is known by its exact time, so one second later is another offer.
        Assert.False(game.Context.PlayerPrefs.HasSeenGoldOffer(spawned[7].AddSeconds(1)));
        // Saving null removes the entry, so loading falls back to the empty default.
        storage.Save<string?>(StorageKeys.PassPromoSpawnTimes, null);
        Assert.Empty(storage.Load<Dictionary<int, DateTime>>(StorageKeys.PassPromoSpawnTimes, []));
        Assert.False(Preferences.Has(StorageKeys.PassPromoSpawnTimes));          // the key in the file also contains the player's id
    }
}

/*
 * Starts and restarts whole games and checks what survives: the player, the marks for new things,
 * the chosen language and commands that the server did not take. Most tests create a RunningGame,
 * wait for Start, act on its context, and then let time pass with Run, Advance or Until before
 * they check. Some replace a part first, such as the search for the server or the address of the
 * content, and this has to happen before Start. The test of kept deliveries needs a ServerLink and
 * no game.
 */
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using Hollowmere.CoreTests.Backend;
using Hollowmere.Models.DailyRewards;
using Hollowmere.Models.Player;
using Hollowmere.Models.UnlockedContents;

// Each test runs a whole game with its server, so a few at a time keep the machine busy.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.Collections, MaxThreads = 4)]

namespace Hollowmere.GameTests;

/// <summary>
/// For tests that must not run beside others, since they measure something or change the whole process. Those that count allocations would
/// count some after each full garbage collection that another test causes: it empties the runtime's cache of casts.
/// </summary>
[CollectionDefinition("alone", DisableParallelization = true)]
public sealed class AloneCollection;

[Collection("alone")]
public sealed class StartTests
{
    const string TestLanguage = "qps-ploc";                              // a made-up language with longer texts, made by the content build

    [Fact]
    public void The_game_starts_from_nothing_and_again_as_the_same_player()
    {
        using var game = new RunningGame();
        game.Start();
        var first = game.Application;
        string? player = game.Application.Backend.Login.Profile?.PlayerId;
        // Without this check, two missing profiles would pass the comparison after the restart, as
        // null equals null.
        Assert.False(string.IsNullOrEmpty(player));

        game.Restart();
        Assert.NotSame(first, game.Application);
        Assert.Equal(player, game.Application.Backend.Login.Profile?.PlayerId);
    }

    /// <summary>
    /// The first daily reward arrives while the player plays, and is still waiting after a restart. That does not mean that a new day has
    /// begun.
    /// </summary>
    [Fact]
    public void Who_starts_again_on_his_first_day_is_not_welcomed_back()
    {
        using var game = new RunningGame(player: "pupil");
        game.Start();
        game.Advance(TimeSpan.FromMinutes(20));
        game.Restart();
        game.Run(20);
        // The reward must still be waiting here. If it had run out, the missing popup below would
        // prove nothing.
        Assert.True(game.Context.GetModel<IDailyRewardModel>().GetData()!.IsValid(game.Context.ServerTime));
        Assert.Null(RunningGame.Find<CelebrationPopup>());
    }

    [Fact]
    public void What_the_player_has_not_seen_yet_is_still_marked_as_new_after_a_restart()
    {
        using var game = new RunningGame();
        game.Start();
        var portrait = game.Context.Definitions.Get<AvatarDefinition>()!.First(static one => one.HasCustomUnlock);
        game.Models.Get<UnlockedContentModel>().Add(portrait.UnlockedBy, DateTime.MinValue, null, triggerEvents: true);
        var trains = new List<TrainData>();
        game.Models.Get<TrainModel>().GetTrains(trains);
        trains.ForEach(static train => train.SetNew(true));
        game.Context.EventAggregator.TriggerAsync(new TrainEvents.OnTrainAdded(trains[0].InstanceId));
        game.Run(1);
        // Just the first train is marked as seen, so after the restart the first two must read
        // false and true. This needs a player who starts with at least two trains.
        game.Context.Trains.MarkAsSeen(trains[0]);

        game.Restart();
        game.Run(1);
        Assert.Equal((true, 1), (game.Context.Player.IsRecentlyUnlocked(portrait.Id), game.Context.GameNotifications[Notification.NewAvatar]));
        Assert.Equal([false, true], trains.Take(2).Select(train => game.Models.Get<TrainModel>().GetById(train.InstanceId)!.IsNew));
    }

    [Fact]
    public void Nothing_keeps_the_last_game_in_memory()
    {
        using var game = new RunningGame();
        game.Start();
        game.Run(3);
        var last = Watch(game);
        game.Restart();
        // Collects again on each try, since the old game may be released only some frames after
        // the restart.
        game.Until(() =>
        {
            GC.Collect();
            return !last.IsAlive;
        });

        // Must not be inlined: otherwise a reference to the application could stay in the frame of
        // the test and keep it alive, and the wait above would never end.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Watch(RunningGame game) => new(game.Application);
    }

    [Fact]
    public void A_start_that_fails_says_so_and_the_next_try_succeeds()
    {
        using var game = new RunningGame();
        // The search for the server fails from here on, so the game runs into the error popup. The
        // working search has to be back before the button is clicked, because the click begins the
        // next try.
        Host.Current.Get<ServerLink>().Find = static () => Task.FromException<Uri>(new InvalidOperationException("no server"));
        game.Until(static () => RunningGame.Find<ServerErrorPopup>() != null);
        Host.Current.Get<ServerLink>().Find = game.FindServer;
        RunningGame.Find<ServerErrorPopup>()!.GetInChildren<Button>()!.Click();
        game.Start();
        Assert.Null(RunningGame.Find<ServerErrorPopup>());
    }

    [Fact]
    public void Content_that_came_after_the_game_is_there_when_it_starts()
    {
        const string sign = "<Object id='LaterSign' />";
        string hash = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(sign)));
        // The size counts characters, which equals the bytes sent as long as the sign is plain
        // ASCII, here 25. The hash is taken over the UTF-8 bytes, so a change of the sign changes
        // both values by itself.
        string catalog = $$"""[{"address":"LaterSign","file":"ui/LaterSign.xml","size":{{sign.Length}},"sha256":"{{hash}}"}]""";
        // Answers every path but that of the catalog with the sign. It is declared before the game
        // and therefore disposed after it, so the game does not lose its content server while it
        // still runs.
        using var shelf = new TestServer(request => request.Send(request.Path == "/catalog.json" ? catalog : sign));
        using var game = new RunningGame();
        // Set before Start, so that the start already finds the catalog at this address.
        RuntimeData.GetRuntimeDataObject<QorinRuntimeData>()!.CdnUrl = shelf.Url;
        game.Start();
        var place = new SceneObject("Place");
        game.Context.Assets.InstantiateAsset("LaterSign", place.Transform, null);
        // The object is not expected at once: the frames run until it hangs below the place.
        game.Until(() => place.Transform.Count == 1);
        Assert.Equal("LaterSign", place.Transform[0].Object.Name);
    }

    [Fact]
    public void The_language_changes_while_the_game_runs_and_stays_chosen()
    {
        using var game = new RunningGame(development: true);
        game.Start();
        var text = new SceneObject("Sign", RunningGame.Find<Canvas>()!.Transform).Add<Text>();
        LocalizationBehaviour.Handle(text, "SYS008");
        Assert.Equal("Restart", text.Value);
        game.Context.Settings.SetLanguage(TestLanguage);
        // Nothing sets the text again after Handle, so the change of language itself must have
        // reached it.
        Assert.NotEqual("Restart", text.Value);
        // The test language has the plural forms of English.
        Assert.StartsWith("2 ", "builder.result.turns".Translate(2), StringComparison.Ordinal);

        game.Restart();
        Assert.Equal(TestLanguage, game.Context.Localization.SelectedLocale);
        Assert.Equal(TestLanguage, game.Application.Backend.ClientInformation.Language);
    }

    [Fact]
    public void The_server_hears_that_the_player_leaves_and_comes_back()
    {
        using var game = new RunningGame();
        game.Start();
        var sent = new List<string>();
        // Ear notes the names of the commands that would go to the server.
        game.Context.GameModel.CommandProcessor.InjectNetworkProcessor(new Ear(sent));
        foreach (bool focused in new[] { false, true })
        {
            game.Device.Focused = focused;
            // Waits for the command of one change before the next. Otherwise the focus could be
            // back before a frame had noticed that it was gone.
            game.Until(() => sent.Count == (focused ? 2 : 1));
        }
        Assert.Equal(["Game:Sleep", "Game:WakeUp"], sent);
    }

    [Fact]
    public async Task What_a_silent_server_did_not_take_is_offered_to_the_next_one()
    {
        var (link, asked) = (new ServerLink(), new List<string>());
        bool isSilent = true;
        // Reads isSilent anew at each call, so the same delivery first fails and later succeeds.
        // The first round asks "played" and keeps it, the second asks "played" and then "never
        // started", and the third finds nothing left.
        link.Keep(() => { asked.Add("played"); return Task.FromResult(!isSilent); });
        await link.DeliverRests();
        link.Keep(() => { asked.Add("never started"); return Task.FromResult(true); });
        isSilent = false;
        await link.DeliverRests();
        await link.DeliverRests();
        Assert.Equal(["played", "played", "never started"], asked);
    }

    sealed class Ear(List<string> heard) : INetworkCommandProcessor
    {
        public void Process(ICommandInputData input, ICommandOutputData output, CommandAttribute attribute) =>
            heard.Add(attribute.CommandName);
    }
}

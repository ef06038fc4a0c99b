/*
 * Puts the game into situations that come from outside: a dead server, a platform that asks for
 * consent, a link that opens the game, a refused request, a damaged record. Each test replaces or
 * disturbs one neighbour of the game, runs frames until the game has reacted, and then checks what
 * the player sees or keeps. Platform services are replaced by the small classes at the end, mostly
 * before the game starts, since it asks them on its way. Two tests use only the server's process,
 * without a game.
 */
using Hollowmere.Models.Destinations;
using Hollowmere.Services;

namespace Hollowmere.GameTests;

/// <summary>What surrounds the running game: its server, its platform, the player's purse and what this machine remembers.</summary>
public sealed class ShellTests
{
    /// <summary>
    /// In the first case the server comes back by itself while the game runs, in the second it
    /// stays dead until the game restarts.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_player_does_while_the_server_is_dead_is_not_lost(bool forGood)
    {
        using var game = new RunningGame(serverProcess: true);
        game.Start();
        var trains = game.Context.GetModel<ITrainModel>();
        // Picks a train that can really be sent: a destination of the first region that yields the
        // article of an active job, and a train suitable for it.
        int article = game.Context.GetModel<IJobModel>().GetActiveJobs().First().ArticleId;
        int place = game.Context.Definitions.Get<DestinationDefinition>(one => one.ArticleId == article && one.RegionId == 1)!.First().Id;
        var destination = game.Context.GetModel<IDestinationModel>().ById(place);
        int train = trains.GetSuitableTrainsForTripTarget(destination, filterDispatchable: false, ordered: true)[0].InstanceId;

        // The server has to die before the command, so that the command finds nobody to take it.
        game.ServerProcess.Kill(forGood);
        game.Context.ProcessCommand(new DispatchTrainToDestinationInput(train, place));
        if (!forGood) game.Until(() => game.ServerProcess.Restarts == 1);
        game.Restart();
        // The restarted game has its state from the server, so a train that is still away proves
        // that the command arrived there.
        Assert.False(game.Context.GetModel<ITrainModel>().CanBeDispatched(train, game.Context.ServerTime));
    }

    /// <summary>
    /// The loop that waits for the restart has no limit of its own; the timeout ends it if the
    /// server never comes.
    /// </summary>
    [Fact(Timeout = 120_000)]
    public async Task A_server_that_cannot_be_started_yet_comes_as_soon_as_it_can()
    {
        if (OperatingSystem.IsWindows()) return;                         // a program needs no permission to run there
        string folder = Directory.CreateTempSubdirectory("hollowmere-").FullName, program = Path.Combine(folder, "program");
        // A new file has no permission to run, so the first start fails. The exec makes the server
        // take the place of the shell, so that killing the process hits the server itself.
        File.WriteAllText(program, $"#!/bin/sh\nexec '{RunningGame.Setting("Server")}' \"$@\"\n");
        using (var server = new LocalServer(program, folder))
        {
            await AllowSoon();
            await server.Find();
            // Taking the permission away doesn't touch the running server, only the start that has
            // to follow its death.
            File.SetUnixFileMode(program, UnixFileMode.UserRead);
            server.Kill(forGood: false);
            await AllowSoon();
            while (server.Restarts == 0) await Task.Delay(10, TestContext.Current.CancellationToken);
        }
        Directory.Delete(folder, recursive: true);

        async Task AllowSoon()
        {
            // The delay leaves time for at least one attempt while the program may not run.
            await Task.Delay(300);
            File.SetUnixFileMode(program, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
    }

    [Fact(Timeout = 120_000)]
    public async Task A_game_that_shares_the_server_of_another_has_its_own_when_that_is_closed()
    {
        string folder = Directory.CreateTempSubdirectory("hollowmere-").FullName;
        var first = new LocalServer(RunningGame.Setting("Server"), folder);
        var shared = await first.Find();
        // Both use the same folder, and that is how the second one finds the server of the first.
        using (var second = new LocalServer(RunningGame.Setting("Server"), folder))
        {
            Assert.Equal(shared, await second.Find());
            first.Dispose();
            while (second.Restarts == 0) await Task.Delay(10, TestContext.Current.CancellationToken);
            // The second's own server has the same address, so a game that already knows it can go
            // on using it.
            Assert.Equal(shared, await second.Find());
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_world_waits_for_the_answer_where_a_platform_asks_for_consent()
    {
        using var game = new RunningGame();
        var platform = new ConsentForm();
        // Has to be in place before the first frames run, because the game asks for consent while
        // it loads.
        PlatformServices.Current.Consent = platform;
        game.Until(static () => RunningGame.Find<ApplicationContextComponent>() != null);
        // The login data exist only after the login, so the demand for consent is set at that
        // moment, just before the game reads it.
        game.Context.EventAggregator.RegisterOnce<MainContext.OnLoginSucceded>(_ =>
            game.Context.SessionInfo.LoginData!.ConsentManagement!.Required = true);
        game.Until(() => platform.IsShown);
        // Another second without an answer must not bring the loading to its end.
        game.Run(1);
        Assert.InRange(Preloader.Progress, 0.5f, 0.9f);

        platform.Answer.SetResult([new("adverts", false)]);
        game.Start();
        Assert.Equal([new("adverts", false)], game.Context.AppConfig.Consents);
        Assert.Equal(1, Preloader.Progress, 0.001);
    }

    [Fact]
    public void Reminders_stay_when_the_game_begins_anew_behind_other_windows()
    {
        using var game = new RunningGame();
        var notes = new Notes();
        PlatformServices.Current.Notifications = notes;
        game.Start();
        game.Device.Focused = false;
        game.Until(() => notes.AreWaiting);
        // A copy, because the restart may clear and refill the list, which would otherwise be
        // compared with itself.
        NotificationBuilder[] planned = [.. notes.Waiting];
        game.Restart();
        Assert.Equal(planned, notes.Waiting);
        // Reminders are only for an absent player, so they are withdrawn when the window is in
        // front again.
        game.Device.Focused = true;
        game.Until(() => !notes.AreWaiting);
    }

    [Fact]
    public void Only_the_games_own_link_logs_in_as_another_and_a_refusal_costs_the_player_nothing()
    {
        using var game = new RunningGame();
        // The path is that of a real login link, but under a foreign address, so the game has to
        // start as usual with its own player.
        PlatformServices.Current.OpeningUrl = "https://example.org/impersonate/token";
        game.Start();
        string? own = new RememberMeTokenPlayerPrefsStorage().GetToken();

        PlatformServices.Current.OpeningUrl = "hollowmere://game/impersonate/token";
        // Not the restart of the test class, which waits until the player can play: here the login
        // is refused and an error appears instead.
        game.Application.Restart();
        game.Until(static () => RunningGame.Find<ServerErrorPopup>() != null);
        Assert.Equal(own, new RememberMeTokenPlayerPrefsStorage().GetToken());
    }

    [Fact]
    public void A_game_that_is_too_old_leads_to_the_page_of_the_new_one()
    {
        using var game = new RunningGame();
        RuntimeData.GetRuntimeDataObject<QorinRuntimeData>()!.StoreUrl = "https://example.org/hollowmere";
        game.Start();
        // Hands the error to the backend as if a server had answered with it, so no request is
        // needed.
        game.Application.Backend.HandleResponseData(new() { Error = new() { Code = 4 } });
        game.Play($"see {"SYS001".Translate()}", "tap ServerErrorPopup/ActionButton");
        Assert.Equal("https://example.org/hollowmere", game.Device.OpenedUrl);
    }

    [Fact]
    public void Who_is_signed_out_while_he_reads_of_a_failed_purchase_does_not_play_on_for_nothing()
    {
        using var game = new RunningGame();
        game.Start();
        // A popup of the same kind is already open, and the later error must neither be lost
        // behind it nor be taken for it.
        game.Context.Popups.Open(new ServerErrorParameters("The purchase failed.", "Never mind"));
        for (int i = 0; i < 2; i++) game.Application.Backend.HandleResponseData(new() { Error = new() { Code = 3 } });
        game.Play($"see {"SYS005".Translate()}");
        Assert.Equal(2, game.Context.Popups.GetAll().Count());           // the second error opens no other popup
    }

    [Fact]
    public void Gems_are_spent_after_a_question_unless_the_player_wants_none()
    {
        using var game = new RunningGame();
        game.Start();
        var (payments, gem, paid) = (game.Context.PaymentConfirmationManager, new Article(Articles.Gems, 1), 0);
        // The time is already over, so there is nothing to speed up, and the callback isn't
        // called.
        payments.PayForSpeedUp(game.Context.ServerTime.AddSeconds(-1), 1, () => paid++);
        payments.PayForAction(gem, () => paid++);
        Assert.Equal((0, true), (paid, game.Context.Popups.IsVisible<ConfirmationPopup>()));
        // Closing the question is no consent: the count below would be too high if this payment
        // still went through.
        game.Context.Popups.CloseAll(instant: true);

        game.Play("tap SettingsHudButton", "tap ConfirmGemButton", "key Escape", "gone SettingsPopup");
        payments.PayForAction(gem, () => paid++);
        // A price of a million gems isn't paid, though the question is switched off, and the count
        // stays at 1.
        payments.PayForAction(gem * 1_000_000, () => paid++);
        Assert.Equal((1, false), (paid, game.Context.Popups.IsVisible<ConfirmationPopup>()));
        // Some payments ask in any case, whatever the player has chosen in the settings.
        payments.PayForAction(gem, () => paid++, ignoreConfirmationSetting: true);
        Assert.Equal((1, true), (paid, game.Context.Popups.IsVisible<ConfirmationPopup>()));
        game.Play("key Return", "gone ConfirmationPopup");               // pressed while the popup is still opening
        Assert.Equal(2, paid);
    }

    [Fact]
    public void Records_bear_the_players_id_and_a_damaged_one_reads_as_its_default()
    {
        using var game = new RunningGame();
        game.Start();
        var (prefs, time) = (game.Context.PlayerPrefs, new DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind.Utc));
        string player = game.Application.Backend.Login.Profile!.PlayerId!;
        prefs.SetJobRewardCollectedTimeOnLocation(12, time);
        // The exact key and the UTC form of the time matter, since a change of either would make
        // records on players' machines unreadable. The id appears twice: once from the record of
        // the place and once from the storage beneath it.
        Assert.Equal("2030-01-02T03:04:05Z", Preferences.Get($"12, Pid: {player}_job_collect_time, Pid: {player}"));
        Assert.Equal(time, prefs.GetJobRewardCollectedTimeOnLocation(12));

        prefs.Save<List<int>>("seen", [1, 2]);
        Assert.Equal([1, 2], prefs.Load<List<int>>("seen", []));
        // Cuts the stored list off in the middle, under the same key, so that it can't be parsed.
        prefs.SetString("seen", "[1,");
        Assert.Empty(prefs.Load<List<int>>("seen", []));
    }

    /// <summary>
    /// A platform whose answer the test gives: the task stays open until the test completes it, and
    /// the game has to wait as for a real player.
    /// </summary>
    sealed class ConsentForm : IConsentPlatform
    {
        public TaskCompletionSource<List<ServiceConsent>> Answer { get; } = new();
        public bool IsShown { get; private set; }
        public bool IsInitialized => false;

        /// <summary>
        /// Empty accessors satisfy the interface without keeping handlers, as no update is ever
        /// raised.
        /// </summary>
        public event Action<ConsentUpdate> ConsentUpdated { add { } remove { } }

        public Task<ConsentStatus> Initialize() => Task.FromResult(new ConsentStatus(ShouldCollectConsent: true, []));

        public Task<List<ServiceConsent>> ShowSecondLayer() => ShowFirstLayer();
        public Task<List<ServiceConsent>> ShowFirstLayer()
        {
            IsShown = true;
            return Answer.Task;
        }
    }

    /// <summary>
    /// Keeps the planned reminders in a list instead of handing them to the system, so a test can
    /// see what waits at any moment.
    /// </summary>
    sealed class Notes : ILocalNotifications
    {
        public List<NotificationBuilder> Waiting { get; } = [];
        public bool AreEnabled => true;
        public bool AreWaiting => Waiting.Count > 0;

        public void AskForPermission() { }
        public void Schedule(NotificationBuilder notification) => Waiting.Add(notification);
        public void CancelAll() => Waiting.Clear();
        public NotificationInfo? TakeClicked() => null;
    }
}

using System.Xml.Linq;
using Corvane.Common.Ads;

namespace Hollowmere.DevTools;

/// <summary>The actions for testers. The template binds each of them to a button.</summary>
public sealed class DebugOptions : OrvelKestraBehavior<PresentationContext>
{
    static readonly int[] TestArticles = [1, 2, 3, 4, 6, 7, 8, 9, 50, 101, 104, 201];

    const string TestEffect = "Factory_Glow_Particle";
    const float TestEffectTime = 4;

    [Wire] public Image TargetImage { get; private set; } = null!;
    [Wire] public float ArticleAnimationDelay { get; private set; } = 1;
    [Wire] string _giftCode = "";

    static string ConfigPath => FileUtils.GetPersistentPath("config.xml");
    HollowmereApplication Application => Context.CommonApplication!;

    /// <summary>Sets an entry of the configuration file, or removes it if the value is null. The other entries stay as they are.</summary>
    public static void WriteConfigXml(string xname, string? value)
    {
        var document = File.Exists(ConfigPath) ? XDocument.Load(ConfigPath) : new(new XElement("config"));
        document.Root!.SetElementValue(xname, value);
        AtomicFile.Write(ConfigPath, document.ToString());
    }

    /// <summary>Downloads the buildings of the next factories again, after the downloads were cleared.</summary>
    public void DownloadNextFactory()
    {
        foreach (var one in Scenes.FindAll<FactoriesPreloaderBehaviour>()) one.ExecutePreload();
    }

    public void ClearKestraCache() => Assets.ClearCache();
    public void ConnectTo() => AskForAddress("Environment", "apiUrl");

    /// <summary>Connects to the build's own server, which then also decides from where the game downloads.</summary>
    public void WriteConnectToProdConfig() => Reconnect("apiUrl", RuntimeData.GetRuntimeDataObject<QorinRuntimeData>()?.ApiUrl);

    public void SetCdn() => AskForAddress("CDN Url", "cdnUrl");
    public void RemoveConfig() => File.Delete(ConfigPath);
    public void Connect() => new RestoreAccountController(Application).Init(silent: false, finishAction: null);
    public void ConnectSilent() => new RestoreAccountController(Application).Init(silent: true, finishAction: null);

    /// <summary>Signs in with the platform's game service, and copies the code by which the server would know the player.</summary>
    public void ConnectManual() => ShowAuthCode().Forget();

    public void OnOrvelIdClicked() => Context.Popups.Open(new OrvelIdParameters());

    /// <summary>Switches the game to the texts that are now in a translator's file, such as "text/de".</summary>
    public void OpenLanguageFile() => Context.Popups.Open(new InputParameters("Language file", path =>
    {
        var config = new LocalizationConfig();
        var file = config.GetLanguageFile(path)
            ?? new(path, Context.Localization.SelectedLocale, config.LocalizationConfigDef.GetDictionaryLoader());
        LocalizationProvider.ChangeLanguage(file, createIfNotExists: false);
    }));

    public void CheckRecords() => MapConverterTests.Run();
    public void DebugCrash() => Application.Restart();

    public void ClearPlayerPrefs()
    {
        Preferences.Clear();
        Context.Event.ClearAllSeenEvents();
    }

    public void ToggleShowIds()
    {
        Context.Storage.Save(StorageKeys.DebugSetting, Context.GameModel.IsDebug = !Context.IsDebug);
        TriggerEventAsync(new PlayerPrefsManager.OnPlayerPrefsChangedEvent(StorageKeys.DebugSetting));
    }

    public void ToggleConsoleProd()
    {
        bool isActive = !Context.Storage.Load(StorageKeys.HasProdConsoleActive, false);
        Context.Storage.Save(StorageKeys.HasProdConsoleActive, isActive);
        Context.GetManager<DebugManager>()!.SetConsoleActive(isActive);
    }

    public void ToggleShadows() => Host.Current.Get<Shading>().Shadows ^= true;
    public void ToggleTrees() => Context.Settings.SessionTreeRendering ^= true;

    /// <summary>Switches the foam along the shores on or off, so that a tester sees how much frame time it costs.</summary>
    public void ToggleShores()
    {
        foreach (var root in Scenes.FindAll<WaterRootBehaviour>())
        {
            root.EdgeBlend ^= true;
            root.UpdateShader();
        }
    }

    /// <summary>Clicks at random places in the game, until an error is logged or F5 is pressed.</summary>
    public void StartAutoTester()
    {
        Context.Popups.CloseAll(instant: true);
        foreach (var one in Scenes.FindAll<AutoTesterBehaviour>()) one.AutoClickEnabled = true;
    }

    public void ToggleTrainLog() => Host.Current.Get<TrainSettings>().LogLifecycle ^= true;
    public void ToggleGuildJobLog() => SubscribeToGuild.LogJobChanges ^= true;
    public void ToggleFactoryLog() => FactorySettings.LogOrders ^= true;

    public void EnableFloatingNotificationsOnPopups() => Context.Storage.Save(StorageKeys.ShowFloatingNotificationsInPopups, true);

    public void ScheduleNotifications()
    {
        var notifications = Application.GetContext<MainContext>().NotificationsService;
        notifications.CancelAll();
        notifications.Schedule();
    }

    public void CheckForUpdate() => GoogleAppUpdater.CheckForUpdate(() => BackendFacade.OpenPage(Context.AppConfig.StoreUrl));
    public void RequestAuthorization() => RequestTracking().Forget();

    /// <summary>Asks for the player's consent again: for all services at once, or for each of them.</summary>
    public void ShowFirstLayer() => Ask(static platform => platform.ShowFirstLayer()).Forget();
    public void ShowSecondLayer() => Ask(static platform => platform.ShowSecondLayer()).Forget();

    /// <summary>Sends the trains of a contest's teams at once, without waiting until they are due.</summary>
    public void SpawnTeamTrains()
    {
        foreach (var one in Scenes.FindAll<AutomobileEventCustomTrainsBehaviour>()) one.DebugForceTrainSpawn();
    }

    public void TestVideoAd() =>
        Context.Ads.ShowRewardedVideo(TestPlacement.RewardedVideo, (rewarded, shown, reason) =>
        Say($"Video ad callback. rewarded={rewarded} shown={shown} reason={reason}"));

    public void TestShowInterstitial() =>
        Context.Ads.ShowInterstitial(TestPlacement.Interstitial, reason => Say($"Video ad callback. reason={reason}"));

    /// <summary>Opens the test screen of the advert network.</summary>
    public void LaunchIronSourceTestSuite() => Context.Ads.ShowDebugger();

    public void TestOfferWall()
    {
        string placement = Context.OfferWall.GetPlacement();
        Context.OfferWall.Init(placement);
        Context.OfferWall.Show(placement, error => Say($"Error. {error}"));
    }

    public void ViewAllLocomotives() => Context.GetManager<DebugPresenter>()!.GoToTrains();
    public void ViewAllSpecialOffers() => Context.GetManager<DebugPresenter>()!.GoToSpecialOffers();
    public void OpenConvoyTest() => ShowAlone(new ConvoyTestParameters());
    public void OpenRateBox() => Context.Popups.Open(new RateBoxParameters());
    public void OpenRailBuilder() => Context.ScreenNavigator.ToRailBuilder(eventId: 10000, railBuilderId: 1);
    public void OpenTrainTris() => Context.ScreenNavigator.ToTrainTris(eventId: 10003, trainTrisId: 1);
    public void OpenDemographics() => Context.Popups.Open(new DemographicQuestionnaireParameters(
        SpecialOfferQuestionnaireModule.Demographic, new Reward(new Article(Articles.Gems, 5)), OnCompleted: null));
    public void OpenRailRush() => Context.Popups.Open(new Minigames.RailRushDebugParameters());
    public void OpenTrainRepair() => Context.ScreenNavigator.NavigateToTrainRepair();
    public void ShowIntro(string assetName) => ShowAlone(new IntroParameters(assetName));
    public void ShowIntro1() => ShowIntro("ValleyIntro");
    public void ShowIntro2() => ShowIntro("CoalmoorIntro");
    public void ShowInteractiveVideo(string assetName) => ShowAlone(new InteractiveVideoParameters(assetName, 0));
    public void ShowIntro1A() => ShowInteractiveVideo("ValleyVideo");

    public void OnDeveloperGiftCodeClicked() => Context.Popups.Open(new GiftCodeInputParameters(_giftCode, AutoClaim: true));

    public void OpenQuestionnaire1() => Context.Popups.Open(new QuestionnaireParameters(1) { Sample = Faker.Create() });

    /// <summary>Shows a vote from a JSON file, to try it before its rows are in the tables.</summary>
    public void OpenQuestionnaireFile() => Context.Popups.Open(new InputParameters("Questionnaire file", path =>
    {
        var vote = VotingData.Read(File.ReadAllText(path));
        ScheduleOnNextTick(() => Context.Popups.Open(new QuestionnaireParameters(1) { Sample = vote }));    // after this popup has closed
    }));

    public void OpenQuestionnaire(int definitionId) => Context.Popups.Open(new QuestionnaireParameters(definitionId));

    public void TestArticleAnimations()
    {
        var article = new Article(TestArticles[Rng.Range(0, TestArticles.Length)], Rng.Range(0, 100));
        Log.Debug($"Id: {article.Id}, Amount: {article.Amount}", nameof(TestArticleAnimations));
        Context.Popups.CloseAll(instant: false);
        Context.ItemAnimator.AnimateCollect(article, ArticleAnimationDelay);
    }

    /// <summary>Loads a picture that doesn't exist, so that the one for missing pictures is shown.</summary>
    public void TestImageDownload() => Context.Assets.LoadSprite(TargetImage, "#ASD");

    public void CreateParticleSystemToLocalTransform() => Context.VfxManager.CreateVfx(TargetImage.Transform, TestEffect, TestEffectTime);

    public void CreateParticleSystemToVfxCanvas()
    {
        var at = TargetImage.Transform.Position;
        Context.VfxManager.CreateVfxOverlay(new(at.X, at.Y), TestEffect, TestEffectTime);
    }

    async Task ShowAuthCode()
    {
        using var handler = new LoginHandler();
        try
        {
            string code = (await handler.LoginAsync(silent: false)).Identity!;
            Device.Clipboard = code;
            Say($"Auth Code: {code}");
        }
        catch (Exception problem)
        {
            Log.Error($"Login failed! exception={problem}", nameof(DebugOptions));
            Say("Login failed!");
        }
    }

    async Task RequestTracking() => Say($"Status {await AdvertisingIdentifierManager.RequestTrackingAuthorization()}");

    async Task Ask(Func<IConsentPlatform, Task<List<ServiceConsent>>> showLayer)
    {
        if (PlatformServices.Current.Consent is { } platform) Context.AppConfig.Consents = await showLayer(platform);
        else Say("No consent platform");
    }

    void ShowAlone<TData>(TData parameters) where TData : notnull
    {
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(parameters);
    }

    void Say(string text) => Context.Notifications.Show(text);

    /// <summary>Asks for an address and restarts the game with it. An empty one restores the game's own address.</summary>
    void AskForAddress(string header, string xname) =>
        Context.Popups.Open(new InputParameters(header, address => Reconnect(xname, address)));

    void Reconnect(string xname, string? address)
    {
        WriteConfigXml(xname, string.IsNullOrWhiteSpace(address) ? null : address.Trim());
        Application.Restart();
    }

    /// <summary>A place for adverts that rewards the player in any case.</summary>
    public sealed record TestPlacement(string Placement) : IAdData
    {
        public static readonly TestPlacement RewardedVideo = new("DefaultRewardedVideo"), Interstitial = new("DefaultInterstitial");

        public bool RewardWhenFailed(AdFailReason failReason) => true;
    }
}

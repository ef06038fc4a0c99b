using System.Xml.Linq;
using Corvane.Common.Ads;

namespace Hollowmere.DevTools;

/// <summary>The actions for testers. The template binds each of them to a button.</summary>
public sealed class DebugOptions : OrvelKestraBehavior<PresentationContext>
{
    static readonly int[] TestArticles = [1, 2, 3, 4, 6, 7, 8, 9, 50, 101, 104, 201];

    const string TestEffect = "Factory_Glow_Particle";
    const float TestEffectTime = 4;

    [Wire] Image _targetImage = null!;
    [Wire] float _articleAnimationDelay = 1;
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

    public void ConnectTo() => AskForAddress("Environment", "apiUrl");
    public void SetCdn() => AskForAddress("CDN Url", "cdnUrl");
    public void RemoveConfig() => File.Delete(ConfigPath);
    public void Connect() => new RestoreAccountController(Application).Init(silent: false, finishAction: null);
    public void ConnectSilent() => new RestoreAccountController(Application).Init(silent: true, finishAction: null);
    public void OnOrvelIdClicked() => Context.Popups.Open(new OrvelIdParameters());
    public void DebugCrash() => Application.Restart();

    public void ClearPlayerPrefs()
    {
        Preferences.Clear();
        Context.Event.ClearAllSeenEvents();
    }

    public void ToggleShowIds() => Context.Storage.Save(StorageKeys.DebugSetting, Context.GameModel.IsDebug = !Context.IsDebug);

    public void ToggleConsoleProd()
    {
        bool isActive = !Context.Storage.Load(StorageKeys.HasProdConsoleActive, false);
        Context.Storage.Save(StorageKeys.HasProdConsoleActive, isActive);
        Context.GetManager<DebugManager>()!.SetConsoleActive(isActive);
    }

    public void ToggleShadows() => Host.Current.Get<Shading>().Shadows ^= true;
    public void ToggleTrees() => Context.Settings.SessionTreeRendering ^= true;
    public void ToggleTrainLog() => Host.Current.Get<TrainSettings>().LogLifecycle ^= true;
    public void ToggleFrameRateMonitor() => Context.GetManager<DebugManager>()!.ToggleFrameRateMonitor();
    public void ToggleFrameRateModes() => Context.GetManager<DebugManager>()!.ToggleFrameRateModes();

    public void EnableFloatingNotificationsOnPopups() => Context.Storage.Save(StorageKeys.ShowFloatingNotificationsInPopups, true);

    public void ScheduleNotifications()
    {
        var notifications = Application.GetContext<MainContext>().NotificationsService;
        notifications.CancelAll();
        notifications.Schedule();
    }

    public void TestVideoAd() =>
        Context.Ads.ShowRewardedVideo(new TestPlacement("DefaultRewardedVideo"), (rewarded, shown, reason) =>
        Say($"Video ad callback. rewarded={rewarded} shown={shown} reason={reason}"));

    public void TestShowInterstitial() =>
        Context.Ads.ShowInterstitial(new TestPlacement("DefaultInterstitial"), reason => Say($"Video ad callback. reason={reason}"));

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
        DemographicQuestionnaireParameters.Demographic, new Reward(new Article(Articles.Gems, 5)), OnCompleted: null));
    public void OpenRailRush() => Context.Popups.Open(new Minigames.RailRushDebugParameters());
    public void OpenTrainRepair() => Context.ScreenNavigator.NavigateToTrainRepair();
    public void ShowIntro1() => ShowAlone(new IntroParameters("ValleyIntro"));
    public void ShowIntro1A() => ShowAlone(new InteractiveVideoParameters("ValleyVideo", 0));

    public void OnDeveloperGiftCodeClicked() => Context.Popups.Open(new GiftCodeInputParameters(_giftCode, AutoClaim: true));

    public void OpenQuestionnaire1()
    {
        if (Context.Definitions.Get<QuestionnaireDefinition>() is [var first, ..])
            Context.Popups.Open(new QuestionnaireParameters(first.Id));
    }

    public void TestArticleAnimations()
    {
        Context.Popups.CloseAll(instant: false);
        Context.ItemAnimator.AnimateCollect(
            new Article(TestArticles[Rng.Range(0, TestArticles.Length)], Rng.Range(0, 100)), _articleAnimationDelay);
    }

    /// <summary>Loads a picture that doesn't exist, so that the one for missing pictures is shown.</summary>
    public void TestImageDownload() => Context.Assets.LoadSprite(_targetImage, "#ASD");

    public void CreateParticleSystemToLocalTransform() => Context.VfxManager.CreateVfx(_targetImage.Transform, TestEffect, TestEffectTime);

    public void CreateParticleSystemToVfxCanvas()
    {
        var at = _targetImage.Transform.Position;
        Context.VfxManager.CreateVfxOverlay(new(at.X, at.Y), TestEffect, TestEffectTime);
    }

    void ShowAlone<TData>(TData parameters) where TData : notnull
    {
        Context.Popups.CloseAll(instant: false);
        Context.Popups.Open(parameters);
    }

    void Say(string text) => Context.Notifications.Show(text);

    /// <summary>Asks for an address and restarts the game with it. An empty one restores the game's own address.</summary>
    void AskForAddress(string header, string xname) => Context.Popups.Open(new InputParameters(header, address =>
    {
        WriteConfigXml(xname, string.IsNullOrWhiteSpace(address) ? null : address.Trim());
        Application.Restart();
    }));

    sealed record TestPlacement(string Placement) : IAdData
    {
        public bool RewardWhenFailed(AdFailReason failReason) => true;
    }
}

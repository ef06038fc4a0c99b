using Hollowmere.Backend;
using Hollowmere.Models;
using Hollowmere.Services;

namespace Hollowmere.Presentation;

/// <summary>Brings the game from its first picture to the first frame that can be played.</summary>
public sealed class AppStateManager
{
    const string StartScene = "StartScene";

    static readonly TimeSpan CatalogPatience = TimeSpan.FromSeconds(10);

    /// <summary>The last of them becomes the active one.</summary>
    static readonly string[] GameScenes = ["GameScene", "UIScene", "TutorialScene", "WorldScene"];

    readonly MainContext _mainContext;
    readonly PresentationContext _presentationContext;
    readonly TaskCompletionSource _modelReady = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public AppStateManager(MainContext mainContext, PresentationContext presentationContext)
    {
        (_mainContext, _presentationContext) = (mainContext, presentationContext);
        mainContext.EventAggregator.RegisterOnce<GameModelContext.OnInitialized>(_ => _modelReady.SetResult());
        Run().Forget();
    }

    async Task Run()
    {
        try
        {
            await Start();
        }
        catch (Exception problem)
        {
            _mainContext.Errors.ProcessException(problem, null);
        }
    }

    async Task Start()
    {
        var network = StartNetwork();                                    // while the picture comes
        _mainContext.SendStep(LoadStep.ApplicationInitFinished);
        _mainContext.SendStep(LoadStep.LoadStartSceneStarted);
        var startScene = await Scenes.Add(StartScene);
        _mainContext.SendStep(LoadStep.LoadStartSceneFinished);

        if (await network is { Success: false } failure)
        {
            _mainContext.Errors.HandleResponseData(failure);
            return;
        }
        _presentationContext.AppConfig.SetCdnUrl(_mainContext.Backend.GetUrl(OrvelEndpoints.CdnUrl));
        await UpdateCatalogs(_presentationContext.AppConfig.CdnUrl);
        await _presentationContext.Localization.Initialize();
        _presentationContext.Settings.LoadSavedValues();
        _mainContext.EventAggregator.Trigger(new MainContext.OnLoginSucceded());
        if (!await _mainContext.Finish()) return;

        await _modelReady.Task;
        _mainContext.SendStep(LoadStep.LoadGameSceneStarted);
        await Task.WhenAll(GameScenes.Select(name => Scenes.Add(name).Task));
        Scenes.Unload(startScene);
        _mainContext.SendStep(LoadStep.LoadGameSceneFinished);
    }

    /// <summary>Content that came after the game is worth a try, but no failed start.</summary>
    static async Task UpdateCatalogs(string url)
    {
        if (url == "") return;
        try
        {
            Assets.SetRemote(new Uri(url.TrimEnd('/') + "/"), new HttpClient(HttpHandlers.Create()) { Timeout = CatalogPatience });
            if (!await Assets.CheckCatalogs()) return;
            Assets.UpdateCatalogs();
            Log.Debug("AssetProvider.UpdateCatalogs catalogs updated successfully.", nameof(AppStateManager));
        }
        catch (Exception problem)
        {
            Log.Warning($"AssetProvider.UpdateCatalogs failed. Exception: {problem.Message}!", nameof(AppStateManager));
        }
    }

    async Task<ResponseData> StartNetwork()
    {
        var response = await _mainContext.GetEndpoints();
        return response.Success ? await _mainContext.Login() : response;
    }
}

using System.Runtime.CompilerServices;

namespace Hollowmere.Presentation;

/// <summary>Brings the game from its first picture to the first frame that can be played. Its states follow one another once.</summary>
public sealed class AppStateManager
{
    const string LogTag = nameof(AppStateManager);
    const string StartScene = "StartScene", GameScene = "GameScene";

    /// <summary>The scenes of the game. The last of them becomes the active one.</summary>
    readonly string[] _gameSceneNames = ["UIScene", "TutorialScene", "WorldScene"];
    readonly MainContext _mainContext;
    readonly PresentationContext _presentationContext;
    readonly StateMachineSimple _appState = new();
    Task<ResponseData> _initSequenceTask = null!;
    Scene? _startScene;

    public AppStateManager(MainContext mainContext, PresentationContext presentationContext)
    {
        (_mainContext, _presentationContext) = (mainContext, presentationContext);
        StartProgress.Begin();
        foreach (var state in (StateEnter[])[WaitingForInit, LoadScenes, StartSceneLoaded, LoadInGame, GameSceneLoaded, FatalError])
            _appState.MapState(state);
        SwitchTo(WaitingForInit);
    }

    /// <summary>Sends the first requests to the server while the first picture loads.</summary>
    void WaitingForInit()
    {
        _initSequenceTask = StartNetwork();
        _mainContext.SendStep(LoadStep.ApplicationInitFinished);
        SwitchTo(LoadScenes);
    }

    void LoadScenes() => Run(async () =>
    {
        _mainContext.SendStep(LoadStep.LoadStartSceneStarted);
        _startScene = await Scenes.Add(StartScene);
        Log.Debug("StartScene ready");
        _mainContext.SendStep(LoadStep.LoadStartSceneFinished);
        SwitchTo(StartSceneLoaded);
    });

    void StartSceneLoaded() => Run(async () =>
    {
        await _presentationContext.Localization.Initialize();            // while the server answers
        _presentationContext.Settings.LoadSavedValues();
        var response = await _initSequenceTask;
        if (!response.Success) _mainContext.Errors.HandleResponseData(response);
        if (!response.Success || !await PrepareModel()) SwitchTo(FatalError);
    });

    void LoadInGame() => Run(async () =>
    {
        _mainContext.SendStep(LoadStep.LoadGameSceneStarted);
        await Task.WhenAll(_gameSceneNames.Prepend(GameScene).Select(static name => Scenes.Add(name).Task));
        Log.Debug("GameScene group ready");
        if (_startScene!.Roots.Select(static root => root.Get<StartPicture>()).FirstOrDefault(static one => one != null) is { } picture)
            picture.FadeOut();
        else Scenes.Unload(_startScene);
        SwitchTo(GameSceneLoaded);
    });

    void GameSceneLoaded()
    {
        _mainContext.SendStep(LoadStep.LoadGameSceneFinished);
        _mainContext.PostStartInitialization();
    }

    /// <summary>Does nothing: the popup with the error offers a restart.</summary>
    void FatalError() { }

    async Task<ResponseData> StartNetwork()
    {
        var response = await _mainContext.GetEndpoints();
        return response.Success ? await _mainContext.Login() : response;
    }

    async Task<bool> PrepareModel()
    {
        var config = _presentationContext.AppConfig;
        if (_mainContext.Backend.GetUrl(OrvelEndpoints.CdnUrl) is { Length: > 0 } url) config.SetCdnUrl(url);
        Log.Debug($"CdnUrl = {config.CdnUrl}", LogTag);
        await UpdateCatalogs(config.CdnUrl);
        _mainContext.EventAggregator.Trigger(new MainContext.OnLoginSucceded());
        _mainContext.EventAggregator.RegisterOnce<GameModelContext.OnInitialized>(OnAllLoaded);
        return await _mainContext.Finish();
    }

    /// <summary>Looks for newer content. If that fails, the game starts without it.</summary>
    Task UpdateCatalogs(string url)
    {
        var provider = _presentationContext.Assets.AssetProvider;
        var done = new TaskCompletionSource();
        provider.Initialize(new() { RemoteUrl = url }, (initialized, problem) =>
        {
            if (!initialized) Log.Warning($"AssetProvider.Initialize failed with exception: {problem?.Message}!", LogTag);
            provider.UpdateCatalogs((success, available, error) =>
            {
                if (!success)
                    Log.Warning(
                        $"AssetProvider.UpdateCatalogs failed. AnUpdateWasAvailable: {available}. Exception: {error?.Message}!", LogTag);
                else if (available) Log.Debug("AssetProvider.UpdateCatalogs catalogs updated successfully.", LogTag);
                done.SetResult();
            });
        });
        return done.Task;
    }

    void OnAllLoaded(GameModelContext.OnInitialized e) => SwitchTo(LoadInGame);

    void SwitchTo(StateEnter state, [CallerArgumentExpression(nameof(state))] string name = "")
    {
        Device.Busy = state == LoadScenes || state == StartSceneLoaded;
        Camera.AllHidden = state == LoadInGame;                          // what stands behind the first picture is not complete yet
        Log.Debug($"State{name}");
        _appState.SwitchToState(state);
    }

    /// <summary>
    /// Runs a state, and tells the player if it fails. Without the start scene there are no pictures or texts, so the program itself has to
    /// tell.
    /// </summary>
    async void Run(Func<Task> state)
    {
        try
        {
            await state();
        }
        catch (Exception problem)
        {
            Device.Busy = false;
            if (_startScene == null) throw new UnplayableException($"A part of the game is missing. {problem.Message}");
            _mainContext.Errors.ProcessException(problem, null);
        }
    }
}

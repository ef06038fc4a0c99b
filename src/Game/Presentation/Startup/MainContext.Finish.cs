namespace Hollowmere.Presentation;

/// <summary>The part of the start between the login and the finished models.</summary>
public sealed partial class MainContext
{
    const string DefinitionsFile = "data.sqlite";

    bool _isNetworkProcessorInjected;

    /// <summary>Loads the game's data and builds the models. Returns false if that has failed; the player has been told then.</summary>
    public async Task<bool> Finish()
    {
        DwhService.SetEndpointUrl(Backend.GetUrl(OrvelEndpoints.DwhEvents));
        var cloud = Firebase.Init();
        try
        {
            await Task.WhenAll(LoadAndWriteDefinitions(), StartGame());
            await BuildModel();
        }
        catch (StartGameException)
        {
            return false;
        }
        catch (Exception problem)
        {
            Errors.ProcessException(problem, null);
            return false;
        }
        StartCloudQueue(cloud).Forget();
        Log.Debug("Finished!");
        return true;
    }

    /// <summary>Begins to send commands to the server. Further calls do nothing.</summary>
    public void InjectNetworkProcessor()
    {
        if (_isNetworkProcessorInjected) return;
        _isNetworkProcessorInjected = true;
        _gameModelContext.CommandProcessor.InjectNetworkProcessor(new CommandsProcessor(Backend));
    }

    async Task BuildModel()
    {
        var core = typeof(GameModelContext).Assembly;
        Services.CreateServices([core], Backend);
        var initialData = new InitialData(core);
        await LoadInitialData(initialData);
        if (!_gameModelContext.LoadData(initialData, [core])) throw new InvalidOperationException("Model initialization failed!");
        UpdateBackendConfiguration(Backend.Configuration);
        Backend.InitSenders();
        InjectNetworkProcessor();
        _gameModelContext.CommandProcessor.InitializeCommands();
        InitCMP();
    }

    async Task LoadInitialData(InitialData initialData)
    {
        SendStep(LoadStep.LoadInitialDataStarted);
        if (!await Backend.LoadInitialData(initialData)) throw new StartGameException("The player's state could not be loaded.");
        SendStep(LoadStep.LoadInitialDataFinished);
    }

    /// <summary>Fetches the definitions only when the server has others than this machine.</summary>
    async Task LoadAndWriteDefinitions()
    {
        SendStep(LoadStep.LoadDefinitionsStarted);
        var response = await Backend.LoadDefinitionsVersionAsync();
        if (response is not { Success: true, Data: { } definitions })
        {
            Errors.HandleResponseData(response);
            throw new StartGameException("Can't get definitions version!");
        }
        SessionInfo.DefinitionsData = definitions;
        string path = FileUtils.GetPersistentPath(DefinitionsFile);
        await Loop.Await(Task.Run(() => Backend.UpdateDefinitionsAsync(definitions, path)));    // no frame waits for the disk
        _gameModelContext.LoadDefinitions(definitions.Version ?? "", path);
        SendStep(LoadStep.LoadDefinitionsFinished);
    }

    async Task StartGame()
    {
        SendStep(LoadStep.StartGameStarted);
        var response = await Backend.StartGameAsync();
        if (!response.Success) throw new StartGameException("Game could not start!");
        SendStep(LoadStep.StartGameFinished);
    }

    void UpdateBackendConfiguration(BackendConfiguration configuration)
    {
        var definitions = _gameModelContext.Definitions;
        configuration.CommandsCollectionSize = definitions.GetSetting("backend", GameSettingKey.CommandsCollectionSize)
            .Get(configuration.CommandsCollectionSize);
        configuration.CommandsAutoSendTime = definitions.GetSetting("backend", GameSettingKey.CommandsAutoSendTime)
            .Get(configuration.CommandsAutoSendTime);
        configuration.CommandsCollectionRetryCount =
            definitions.GetSetting("backend", "commands_collection_retry_count").Get(configuration.CommandsCollectionRetryCount);
    }

    /// <summary>Connects to the cloud. The game does not wait for it, and works without it.</summary>
    async Task StartCloudQueue(Task signedIn)
    {
        try
        {
            await signedIn;
            if (!Firebase.IsReady) return;
            Firebase.StartCommandsQueue(Backend.GameStarted, _gameModelContext.CommandsExecutor);
            EventAggregator.TriggerAsync(new PlayerFirebaseEvents.OnStorageSignedIn(Firebase.Firebase.Auth.UserId));
        }
        catch (Exception problem)
        {
            Log.Error($"Firebase initialization failed! ex={problem}", LogTag);
        }
    }

    /// <summary>Ends the start when the player has been told why.</summary>
    sealed class StartGameException(string message) : Exception(message);
}

/*
 * Runs the platform sign-in, sends its result to the server and acts on the answer: it stores the
 * token and restarts, opens the choice between two companies, or records the new link.
 * RestoreAccountBehaviour starts this from its button and passes UpdateButtonState as the finish
 * action, so the button is judged again after success and failure alike. The controller keeps no
 * state but the application, so a new one can be made for each use.
 */
namespace Hollowmere.Ui;

/// <summary>The data by which the player can tell two companies apart.</summary>
public sealed class QorinRestoreGameData
{
    public int Level { get; set; }
    public int Gems { get; set; }
    public string? GuildName { get; set; }
}

/// <summary>Signs in with the platform's game service, and handles the result from the server.</summary>
public sealed class RestoreAccountController(HollowmereApplication application)
{
    Login Login => application.Backend.Login;
    PopupManager Popups => application.GetContext<PresentationContext>().Popups;

    public bool GoogleGamesEnabled =>
        application.GetContext<GameModelContext>().Definitions.GetSetting("global", GameSettingKey.GoogleGamesEnabled).Get(0) != 0;
    public bool IsAccountConnected => LoginHandler.IsAccountConnected(Login.Profile?.LoginTypes, GoogleGamesEnabled);

    /// <param name="silent">Whether the player is asked nothing, and not told about a failure.</param>
    /// <param name="finishAction">Called at the end, whatever the result.</param>
    public void Init(bool silent, Action? finishAction) => Restore(silent, finishAction).Forget();

    async Task Restore(bool silent, Action? finishAction)
    {
        try
        {
            // Lives until the try block ends, so it is disposed after LoadProgress has finished,
            // and on an exception too.
            using var handler = new LoginHandler();
            await LoadProgress(silent, await handler.LoginAsync(silent));
        }
        catch (Exception problem)
        {
            Log.Logger.Write(silent ? LogType.Warning : LogType.Error, $"Login failed! exception={problem}");
            if (!silent) Popups.Open(new ServerErrorParameters(problem.Message, "GUI177".Translate()));
        }
        finishAction?.Invoke();
    }

    async Task LoadProgress(bool silent, LoginRequestData loginData)
    {
        var response = await Login.LoadProgressAsync<QorinRestoreGameData>(loginData, silent);
        // A failed response and missing Data both become null. In silent mode, null and conflicts
        // match no case and pass without effect, as does a conflict that lacks one of the players.
        switch (response.Success ? response.Data : null)
        {
            case { Result: RestoreResult.AutoRestored } restored:
                new RememberMeTokenPlayerPrefsStorage().SaveToken(restored.RememberMeToken);
                application.Restart();
                break;
            case { Result: RestoreResult.Conflict, CurrentPlayer: { } current, RestoredPlayer: { } found } when !silent:
                // No callback is passed, so the popup itself sends the choice to the server and
                // restarts.
                Popups.Open(new PlayerRestoreParameters(current, found));
                break;
            case { Result: RestoreResult.Ok } linked:
                OnLinked(linked);
                break;
            case null when !silent:
                if (Login.HasOrvelId()) Popups.Open(new ProgressSyncedParameters());
                else Popups.Open(new NoSavedProgressParameters());
                break;
        }
    }

    void OnLinked(RestoreResponseData linked)
    {
        new RememberMeTokenPlayerPrefsStorage().SaveToken(linked.RememberMeToken);
        if (Login.HasOrvelId()) Popups.Open(new ProgressSyncedParameters());
        else Popups.Open(new ProgressSyncedWrongAppParameters());
        // IsAccountConnected reads these types, so they must be updated before the finish action
        // refreshes the button.
        Login.Profile?.LoginTypes = linked.Profile?.LoginTypes;
        application.Backend.ForceHeartbeat();
    }
}

/// <summary>The button that connects the company with the account of the platform.</summary>
public sealed class RestoreAccountBehaviour : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ButtonBehaviour _restoreButton = null!;

    RestoreAccountController Controller => new(Context.CommonApplication!);

    protected override void WhenStarted()
    {
        _restoreButton.Init(OnRestoreClick);
        UpdateButtonState();
    }

    void OnRestoreClick()
    {
        // Blocks a second click until the finish action runs, which Restore also calls after an
        // exception.
        _restoreButton.Disable();
        Controller.Init(silent: false, UpdateButtonState);
    }

    void UpdateButtonState()
    {
        // The sign-in can outlast this button, so the callback may arrive when it is gone.
        if (!this.Alive()) return;
        bool isConnected = Controller.IsAccountConnected;
        _restoreButton.SetEnabled(!isConnected);
        _restoreButton.SetContent((isConnected ? "GUI1313" : "GUI340").Translate());
    }
}

namespace Hollowmere.Minigames;

/// <summary>The interface over a run of the rail rush.</summary>
public sealed class RailRushScreen : MinigameScreen
{
    [Wire] RailRushView _view = null!;

    public override void Show(ScreenInitParameters? parameters)
    {
        base.Show(parameters);
        if (parameters is not RailRushScreenParameters)
            Log.Error($"Rail rush screen opened with incorrect parameters '{parameters?.GetType().Name}'.", RailRushSession.LogTag);
        var game = Context.Screens.GetSpecificScreen<RailRushWorldScreen>()?.Prepare();
        if (parameters is not RailRushScreenParameters run || game?.SelectStage(run.StageId) != true)
        {
            OnLoadFailed();
            return;
        }
        game.StartStage(() => Leave());
        _view.StartStage(game);
        // The player can't leave after the last train, because the reward follows.
        RegisterEvent<RailRushEvents.OnTaskStateChanged>(_ => CanLeave = game.Session is { TrainsLeft: > 0 });
    }

    /// <summary>
    /// Asks for a confirmation before the player leaves a run, because an unfinished run pays nothing, and the next one may be hours away.
    /// </summary>
    protected override void OnCloseClicked() => Context.Popups.Open(new RailRushConfirmationParameters(confirmed =>
    {
        if (confirmed) Leave();
    }));
}

/// <summary>Everything that is shown about a run.</summary>
public sealed class RailRushView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] RailRushInfoView _info = null!;
    [Wire] RailRushTasksView _tasks = null!;
    [Wire] RailRushDebugView _debug = null!;

    public void StartStage(RailRushGame game)
    {
        _info.Init(game.Session!);
        _tasks.Init(game.Session!);
        _debug.Init(game);
    }
}

/// <summary>The figures behind a run, for those who develop the game.</summary>
public sealed class RailRushDebugView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _text = null!;

    RailRushGame _game = null!;

    public void Init(RailRushGame game)
    {
        (_game, Object.Active) = (game, Context.IsDebug);
        if (Context.IsDebug) Schedule(BuildDebugText, 0, 1);
    }

    static string Describe(RailRushBoost boost) =>
        $"{boost.Definition.BoostId} L:{boost.Level} S:{boost.StationId} A:{boost.Definition.ArticleId} - "
        + (boost.Definition.UsageType == RailRushBoostUsageType.Permanent ? "Permanent" : $"{boost.UsagesLeft:F2}");

    void BuildDebugText()
    {
        if (_game.Session is not { } run) return;
        _text.Value = string.Join('\n', (string[])
        [
            $"Stage: {run.StageDefinition.Id} - {run.StageSettings.Name}", $"Current speed: {_game.TrainSpeed:F0}",
            $"Next task in: {run.TaskManager.NextGenerationIn:F2}", "", "Boosts", .. run.Boosts.Select(Describe),
        ]);
    }
}

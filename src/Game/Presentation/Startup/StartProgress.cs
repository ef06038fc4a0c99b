using static Hollowmere.Presentation.Preloader;

namespace Hollowmere.Presentation;

/// <summary>The progress and the error messages that belong to the steps of the start.</summary>
static class StartProgress
{
    /// <summary>
    /// The weight of each step. The weight of a stage is divided among its steps by their duration, because the bar would otherwise stand
    /// still for most of the wait.
    /// </summary>
    static readonly Dictionary<LoadStep, float> Weights = new()
    {
        [LoadStep.LoadStartSceneFinished] = PRELOAD_STATE_WEIGHT_1_START_SCENE_LOADED * 0.3f,
        [LoadStep.GetEndpointsFinished] = PRELOAD_STATE_WEIGHT_1_START_SCENE_LOADED * 0.4f,
        [LoadStep.LoginFinished] = PRELOAD_STATE_WEIGHT_1_START_SCENE_LOADED * 0.3f,
        [LoadStep.LoadDefinitionsFinished] = PRELOAD_STATE_WEIGHT_2_INITIAL_DATA_LOADED * 0.25f,
        [LoadStep.StartGameFinished] = PRELOAD_STATE_WEIGHT_2_INITIAL_DATA_LOADED * 0.25f,
        [LoadStep.LoadInitialDataFinished] = PRELOAD_STATE_WEIGHT_2_INITIAL_DATA_LOADED * 0.5f,
        [LoadStep.LoadGameSceneStarted] = PRELOAD_STATE_WEIGHT_3_LOAD_IN_GAME,
        [LoadStep.LoadGameSceneFinished] = PRELOAD_STATE_WEIGHT_3_GAME_SCENE,
    };

    public static void Begin() => SetMaxPreloadWeight([.. Weights.Values]);

    public static void Count(LoadStep step) => IncreasePreloadWeight(Weights.GetValueOrDefault(step));

    /// <summary>Returns the key of the text that is shown if the start fails after this step; null when the game runs.</summary>
    public static string? FailureFrom(LoadStep step, string? before) => step switch
    {
        LoadStep.GetEndpointsStarted => "start.failed.server",
        LoadStep.LoginStarted => "start.failed.login",
        LoadStep.LoadDefinitionsStarted => "start.failed.definitions",
        LoadStep.LoadInitialDataStarted => "start.failed.player",
        LoadStep.LoadGameSceneStarted => "start.failed.scenes",
        LoadStep.LoadGameSceneFinished => null,
        _ => before,
    };
}

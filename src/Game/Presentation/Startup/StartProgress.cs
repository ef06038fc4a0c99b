using Hollowmere.Services;

namespace Hollowmere.Presentation;

/// <summary>How much of the start is done.</summary>
static class StartProgress
{
    /// <summary>Where the bar stands after each step: its share of the time that an ordinary start takes.</summary>
    static readonly Dictionary<LoadStep, float> Shares = new()
    {
        [LoadStep.LoadStartSceneFinished] = 0.1f,
        [LoadStep.GetEndpointsFinished] = 0.3f,
        [LoadStep.LoginFinished] = 0.4f,
        [LoadStep.LoadDefinitionsFinished] = 0.5f,
        [LoadStep.LoadInitialDataFinished] = 0.65f,
        [LoadStep.LoadGameSceneStarted] = 0.75f,
        [LoadStep.LoadGameSceneFinished] = 1,
    };

    public static float After(LoadStep step, float before) => MathF.Max(before, Shares.GetValueOrDefault(step));
}

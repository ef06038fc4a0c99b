namespace Hollowmere.Presentation;

/// <summary>
/// The progress bar of the first picture. The start reports its progress even before the bar exists, and the bar never shows more than was
/// reported.
/// </summary>
public sealed class Preloader : Behaviour
{
    public const float PRELOAD_STATE_WEIGHT_1_START_SCENE_LOADED = 5;
    public const float PRELOAD_STATE_WEIGHT_2_INITIAL_DATA_LOADED = 4;
    public const float PRELOAD_STATE_WEIGHT_3_GAME_SCENE = 1;
    public const float PRELOAD_STATE_WEIGHT_3_LOAD_IN_GAME = 0.5f;

    const float MinValue = 0.1f;
    const float FollowRate = 12;

    [Wire] Slider _slider = null!;

    /// <summary>The share of the start that is done.</summary>
    public static float Progress => Weights.Max > 0 ? Weights.Actual / Weights.Max : 0;

    static PreloaderWeights Weights => Host.Current.Get<PreloaderWeights>();

    public static void SetMaxPreloadWeight(params float[] preloadStateWeights) =>
        (Weights.Max, Weights.Actual) = (preloadStateWeights.Sum(), 0);

    public static void IncreasePreloadWeight(float preloadStateWeight) => Weights.Actual += preloadStateWeight;

    protected override void WhenCreated() => _slider.Value = MinValue;

    protected override void EveryFrame() =>
        _slider.Value = float.Lerp(_slider.Value, MathF.Max(MinValue, Progress), MathF.Min(1, Clock.Delta * FollowRate));

    sealed class PreloaderWeights
    {
        public float Max { get; set; }
        public float Actual { get; set; }
    }
}

/// <summary>
/// Hides an object on the first picture while a popup is open, since half of the object would stick out behind the popup.
/// </summary>
public sealed class HiddenByStartPopup : OrvelKestraBehavior<PresentationContext>
{
    const float FadeTime = 0.2f;

    [Wire] CanvasGroup _group = null!;

    protected override void EveryFrame()
    {
        bool isHidden = Preloader.Progress < 1 && !Context.Popups.IsEmpty();
        _group.Alpha = Math.Clamp(_group.Alpha + (isHidden ? -1 : 1) * Clock.Delta / FadeTime, 0, 1);
    }
}

namespace Hollowmere.Presentation;

/// <summary>The bar of the first picture. It follows what the start has really done.</summary>
public sealed class Preloader : OrvelKestraBehavior<PresentationContext>
{
    const float Least = 0.05f;
    const float Haste = 12;
    const float Close = 0.005f;

    [Wire] Slider _slider = null!;

    protected override void EveryFrame()
    {
        float goal = MathF.Max(Least, Context.CommonApplication!.GetContext<MainContext>().Progress);
        float left = goal - _slider.Value;
        _slider.Value = left < Close ? goal : _slider.Value + left * MathF.Min(1, Clock.Delta * Haste);
    }
}

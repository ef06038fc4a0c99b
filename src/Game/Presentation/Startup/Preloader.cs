namespace Hollowmere.Presentation;

/// <summary>The bar of the first picture. It follows what the start has really done.</summary>
public sealed class Preloader : OrvelKestraBehavior<PresentationContext>
{
    const float Least = 0.05f;
    const float Haste = 8;

    [Wire] Slider _slider = null!;

    protected override void EveryFrame()
    {
        float goal = MathF.Max(Least, Context.CommonApplication!.GetContext<MainContext>().Progress);
        _slider.Value += (goal - _slider.Value) * MathF.Min(1, Clock.Delta * Haste);
    }
}

/*
 * Polls a factory's products against server time and passes the result to the animation handler,
 * which swaps motions at a transition point.
 */
namespace Hollowmere.World;

/// <summary>Shows from outside whether a factory is producing something.</summary>
public sealed class AnimatedFactoryBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly FactoryProductsInfo _factoryInfo = new();
    FactoryData? _factoryData;
    FactoryAnimationHandler? _animationHandler;

    public AnimatedFactoryBehaviour Init(FactoryData data)
    {
        _factoryData = data;
        Refresh();
        return this;
    }

    public void Refresh()
    {
        if (_factoryData != null) _factoryInfo.Update(_factoryData, Context.ServerTime);
        // Repeating a call on later polls is harmless: the handler ignores the motion it switched
        // to last.
        if (_factoryInfo.IsInProduction()) _animationHandler?.SetOn();
        else _animationHandler?.SetOff();
    }

    protected override void WhenCreated() => _animationHandler = Get<FactoryAnimationHandler>();

    protected override void EveryFrame()
    {
        // Needed because the products are evaluated against server time, which moves on without a
        // call to Init.
        if (UpdateState.LowPriorityPrimeUpdate) Refresh();
    }
}

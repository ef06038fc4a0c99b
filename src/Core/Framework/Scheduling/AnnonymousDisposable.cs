namespace Hollowmere;

/// <summary>Runs its action once, on the first disposal.</summary>
public sealed class AnnonymousDisposable(Action action) : IDisposable
{
    Action? _action = action;

    public void Dispose()
    {
        var once = _action;
        _action = null;
        once?.Invoke();
    }
}

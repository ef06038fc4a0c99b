namespace Engine;

/// <summary>A static place that holds something of its own for every game, so that games can run side by side.</summary>
public sealed class PerGame<T> where T : class
{
    readonly int _place = Host.AddPlace();

    /// <summary>Null if no game runs on this thread; setting it has no effect then.</summary>
    public T? Value
    {
        get => (T?)Host.GetPlace(_place);
        set => Host.SetPlace(_place, value);
    }
}

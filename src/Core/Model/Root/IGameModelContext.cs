namespace Hollowmere.Models;

/// <summary>The model root as presentation code and shared functions see it.</summary>
public interface IGameModelContext
{
    EventAggregator EventAggregator { get; }

    GameDefinitions Definitions { get; }

    IModelEnvironment Environment { get; }

    /// <summary>The services that the game can ask for data; null on the server.</summary>
    ServiceProvider? Services { get; }

    CommandProcessor<GameModelContext> CommandProcessor { get; }

    /// <summary>The same for every read within one frame, or within one command on the server.</summary>
    DateTime ServerTime { get; }

    /// <summary>Makes the screens show identifiers.</summary>
    bool IsDebug { get; set; }

    /// <summary>The model that implements exactly this interface. Null only when no model does.</summary>
    sealed TReadOnlyModel GetReadOnly<TReadOnlyModel>() where TReadOnlyModel : class =>
        (GetReadOnly(typeof(TReadOnlyModel)) as TReadOnlyModel)!;

    /// <summary>Not generic, since natively compiled code would have to look up a generic method at run time for each model type.</summary>
    protected IReadOnlyModel? GetReadOnly(Type type);
}

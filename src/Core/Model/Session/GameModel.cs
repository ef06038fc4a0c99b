namespace Hollowmere.Models.Session;

public interface IGameModel : IReadOnlyModel
{
    const string ProdEnvironment = "prod";

    string? Environment { get; }
    string? EnvironmentName { get; }

    /// <summary>The login before this one.</summary>
    DateTime LastLoginAt { get; }

    bool HasOrvelIdRegistered { get; }
    bool IsTester { get; }

    /// <summary>
    /// Whether there is something new that only appears after a restart, such as a new day or an event that takes place again.
    /// </summary>
    bool IsOutdated { get; }
}

/// <summary>The data of the player's account, as the server sent them.</summary>
[Model("game")]
public sealed class GameModel : ModelBase<GameSessionData>, IGameModel
{
    public string? Environment { get; private set; }
    public string? EnvironmentName { get; private set; }
    public DateTime LastLoginAt { get; private set; }
    public bool HasOrvelIdRegistered { get; private set; }
    public bool IsTester { get; private set; }
    public bool IsOutdated { get; set; }
    public GameSessionData.ShopData? Shop { get; private set; }

    protected override void Init(GameSessionData? initialData)
    {
        if (initialData is null) return;
        (Environment, EnvironmentName, LastLoginAt) = (initialData.Env, initialData.EnvName, initialData.LastLoginAt);
        (HasOrvelIdRegistered, IsTester, Shop) = (initialData.HasOrvelIdRegistered, initialData.IsTester, initialData.Shop);
    }

    public override GameSessionData Export() => new()
    {
        Env = Environment,
        EnvName = EnvironmentName,
        LastLoginAt = LastLoginAt,
        HasOrvelIdRegistered = HasOrvelIdRegistered,
        IsTester = IsTester,
        Shop = Shop
    };

    public void RegisterOrvelId()
    {
        HasOrvelIdRegistered = true;
        TriggerEventAsync(new OrvelIdEvents.OnOrvelIdRegistered());
    }
}

public static class OrvelIdEvents
{
    public readonly record struct OnOrvelIdRegistered : IEvent;
}

public sealed class OrvelIdUpdatedInput : ICommandData
{
    public bool HasOrvelIdRegistered { get; set; }
}

/// <summary>Only sent when the player has registered: a registration is never undone.</summary>
[BackendCommand("Game:OrvelId:Update")]
public sealed class OrvelIdUpdated : BackendCommandBase<GameModelContext, OrvelIdUpdatedInput>
{
    protected override void Execute(OrvelIdUpdatedInput data) => Context.Get<GameModel>().RegisterOrvelId();
}

public sealed class GameOutdatedData : ICommandData;

[BackendCommand("Game:Outdated")]
public sealed class GameOutdated : BackendCommandBase<GameModelContext, GameOutdatedData>
{
    protected override void Execute(GameOutdatedData data) => Context.Get<GameModel>().IsOutdated = true;
}

namespace Hollowmere.DevTools;

/// <summary>Shows the log on the screen, for developers and for testers of the released game.</summary>
public sealed class DebugManager : ManagerBase<DebugManagerBehaviour>
{
    public override void PostInit() => InitConsole();

    /// <summary>Creates the console as soon as both the player and the scene are loaded. Does nothing before.</summary>
    public void InitConsole()
    {
        if (!ActiveBehaviour.Alive() || ActiveBehaviour.DebugConsole.Alive() || Context.GameModel.Definitions == null) return;
        if (!Context.AppConfig.IsDevelopment
            && Context.GetModel<IGameModel>() is not { IsTester: true, Environment: IGameModel.ProdEnvironment })
            return;
        ActiveBehaviour.CreateDebugConsole();
        SetConsoleActive(Context.Storage.Load(StorageKeys.HasProdConsoleActive, false));
    }

    public void SetConsoleActive(bool state)
    {
        if (ActiveBehaviour?.DebugConsole is { } console && console.Alive()) console.Object.Active = state;
    }
}

public sealed class DebugManagerBehaviour : ManagerBehaviourBase<DebugManager>
{
    public DebugConsole? DebugConsole { get; private set; }
    public FrameRateMonitor FrameRateMonitor => field ??= Clone(Assets.Load<FrameRateMonitor>(nameof(FrameRateMonitor)), Transform);

    /// <summary>Takes over the console that has shown the log since the start, if there is one.</summary>
    public void CreateDebugConsole()
    {
        if (Scenes.FindAll<DebugConsole>() is not [var console, ..])
            DebugConsole = Clone(Assets.Load<DebugConsole>(nameof(DebugConsole)), Transform);
        else
        {
            var start = console.Transform.Parent!;
            DebugConsole = console;
            DebugConsole.Transform.SetParent(Transform, keepWorld: false);
            Destroy(start.Object);
        }
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Context.GetManager<DebugManager>()!.InitConsole();
    }
}

namespace Hollowmere.Models.RateBox;

public sealed class RateBoxSessionData
{
    /// <summary>When the player may be asked to rate the game; null if they are not to be asked.</summary>
    public DateTime? OpenNextAt { get; set; }

    /// <summary>A reward that the server keeps with the question. The game does not read it.</summary>
    public Reward Reward { get; set; }
}

/// <summary>The question whether the player wants to rate the game, and the time from which it may be asked.</summary>
public sealed class RateBoxData(RateBoxSessionData sessionData)
{
    public RateBoxSessionData SessionData => sessionData;

    public bool ShouldOpenRateBox(DateTime serverTime) => serverTime >= sessionData.OpenNextAt;
}

public interface IRateBoxModel : IReadOnlyModel
{
    bool ShouldOpen(DateTime serverTime);
}

public static class RateBoxEvents
{
    public readonly record struct OnGoToStore : IEvent;
    public readonly record struct OnRateBoxDataChanged : IEvent;
}

/// <summary>When the player may be asked to rate the game. After any answer, they are only asked again if the server requests it.</summary>
[Model("rate_box")]
public sealed class RateBoxModel : ModelBase<RateBoxSessionData>, IRateBoxModel
{
    /// <summary>Null while the player is not to be asked.</summary>
    public RateBoxData? BoxData { get; private set; }

    protected override void Init(RateBoxSessionData? initialData) =>
        BoxData = initialData is { OpenNextAt: not null } ? new(initialData) : null;

    public override RateBoxSessionData Export() => BoxData?.SessionData ?? new();
    public bool ShouldOpen(DateTime serverTime) => BoxData?.ShouldOpenRateBox(serverTime) == true;
    public void RemoveData() => BoxData = null;

    public void UpdateData(DateTime openNextAt)
    {
        BoxData = new(new() { OpenNextAt = openNextAt });
        TriggerEventAsync(new RateBoxEvents.OnRateBoxDataChanged());
    }
}

public readonly record struct RateBoxAcceptInput : ICommandInputData;

public readonly record struct RateBoxPostponeInput : ICommandInputData;

public readonly record struct RateBoxRejectInput : ICommandInputData;

public abstract class RateBoxAnswer<TInput> : CommandBase<GameModelContext, TInput> where TInput : ICommandInputData
{
    protected override ICommandOutputData Execute(TInput input)
    {
        Context.Get<RateBoxModel>().RemoveData();
        return CommandOutput.Server;
    }
}

[Command("RateBox:Accept", SendImmediately = true)]
public sealed class RateBoxAcceptCommand : RateBoxAnswer<RateBoxAcceptInput>;

[Command("RateBox:Postpone", SendImmediately = true)]
public sealed class RateBoxPostponeCommand : RateBoxAnswer<RateBoxPostponeInput>;

[Command("RateBox:Reject", SendImmediately = true)]
public sealed class RateBoxRejectCommand : RateBoxAnswer<RateBoxRejectInput>;

public sealed class RateBoxOpenData : ICommandData;

[BackendCommand("RateBox:Open")]
public sealed class RateBoxOpenCommand : BackendCommandBase<GameModelContext, RateBoxOpenData>
{
    protected override void Execute(RateBoxOpenData data) => Context.Get<RateBoxModel>().UpdateData(Context.ServerTime);
}

namespace Hollowmere.Ui;

/// <summary>A marker that can be clicked.</summary>
public abstract class ClickableMarker : Marker
{
    [Wire] Button _button = null!;

    protected void SetAction(Action? action) =>
        _button.SetOnClickListener(() => { if (Context.Input.IsMarkerSelectable()) action?.Invoke(); });
}

/// <summary>A marker that only runs an action when it is clicked. Its look is defined by its template.</summary>
public abstract class ActionMarker : ClickableMarker
{
    /// <param name="args">The first one is the action of a click.</param>
    public override void Init(params object[] args)
    {
        if (args.Length == 0) throw new ArgumentException($"{GetType().FullName} was initialised without any argument", nameof(args));
        SetAction(args[0] as Action);
    }
}

public sealed class StationMarkerBehavior : ActionMarker;

public sealed class QuarrybellMarker : ActionMarker;

public sealed class GuildMarker : ActionMarker;

public sealed class HeadquartersMarker : ActionMarker;

public sealed class WarehouseMarker : ActionMarker;

public sealed class SeaportMarker : ActionMarker;

public sealed class ProgressionMarker : ActionMarker;

public sealed class EmptyParcelMarker : ActionMarker;

public sealed class FactoryHandMarker : ActionMarker;

public sealed class OrvelIdBuildingMarker : ActionMarker;

public sealed class DailyRewardMarker : ActionMarker;

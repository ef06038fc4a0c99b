using System.Reflection;

namespace Hollowmere.Services;

/// <summary>The data of an event. All public members are sent to the server.</summary>
public abstract record DwhEventBase;

/// <summary>Names the event that a record stands for.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class DwhEventAttribute(string eventName) : Attribute
{
    public string EventName { get; } = eventName;
}

public interface IDwhEventTracking
{
    void Send(DwhEventBase dwhEvent);
}

/// <summary>Sends event records under their names.</summary>
public partial class DwhEventTracking(DwhService dwhService) : IDwhEventTracking
{
    protected DwhService DwhService { get; } = dwhService;

    public void Send(DwhEventBase dwhEvent)
    {
        var type = dwhEvent.GetType();
        if (type.GetCustomAttribute<DwhEventAttribute>() is { } attribute) DwhService.SendEvent(attribute.EventName, dwhEvent);
        else Log.Warning($"Class '{type.Name}' has no Event attribute and will not be send!");
    }
}

namespace Hollowmere;

/// <summary>Marks the records that the event aggregator delivers.</summary>
public interface IEvent;

public delegate void EventHandler<T>(T e);

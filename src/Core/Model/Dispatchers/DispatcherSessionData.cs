namespace Hollowmere.Models.Dispatchers;

public sealed class DispatchersSessionData
{
    public List<DispatcherSessionData> Dispatchers { get; set; } = [];
}

public sealed class DispatcherSessionData
{
    public int ContentCategory { get; set; }
    public int PermanentLevel { get; set; }
    public DateTime VideoRewardAvailableAt { get; set; }
    public List<TemporaryDispatcherSessionData> TemporaryDispatchers { get; set; } = [];
}

public sealed class TemporaryDispatcherSessionData
{
    public int DefinitionId { get; set; }
    public DateTime ExpiredAt { get; set; }
}

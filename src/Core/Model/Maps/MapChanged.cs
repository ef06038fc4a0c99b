namespace Hollowmere.Models.Maps;

public sealed class MapChangedData : ICommandData
{
    public MapSessionData? Map { get; set; }
}

[BackendCommand("Map:New")]
public sealed class MapChanged : BackendCommandBase<GameModelContext, MapChangedData>
{
    protected override void Execute(MapChangedData data)
    {
        if (data.Map is { } map) Context.Get<MapModel>().Add(map);
    }
}

namespace Hollowmere.World;

public static class StationSettings
{
    /// <summary>Whether the game shows the new station, not the older one.</summary>
    public static bool IsStationReworked(this GameDefinitions definitions) =>
        definitions.GetSetting("station", GameSettingKey.ReworkEnabled) >= 1;
}

namespace Hollowmere.World;

public static class StationSettings
{
    /// <summary>Which of the two stations the game shows.</summary>
    public static bool IsStationReworked(this GameDefinitions definitions) => definitions.GetSetting("station", GameSettingKey.ReworkEnabled) >= 1;
}

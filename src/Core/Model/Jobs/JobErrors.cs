/*
 * Defines the codes with which job commands fail validation, such as Missing when no job is found,
 * and log switches that start off.
 */
namespace Hollowmere.Models.Jobs;

public static class JobErrors
{
    public const int Missing = 100;
    public const int NotCollectable = 101;
    public const int Finished = 102;
    public const int TrainNotSuitable = 103;
}

/// <summary>Switches for additional log messages, for debugging.</summary>
public static class JobSettings
{
    public static bool LogUpdate { get; set; }
    public static bool LogCollect { get; set; }
    public static bool LogSpeedUp { get; set; }
}

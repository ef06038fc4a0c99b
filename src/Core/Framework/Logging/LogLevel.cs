namespace Hollowmere;

/// <summary>What a log writer lets through: its own level and all that is worse.</summary>
public enum LogLevel { None, Fatal, Error, Warning, Debug }

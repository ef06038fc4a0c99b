namespace Hollowmere;

/// <summary>The messages that a log writer accepts: those of its level and all more severe ones.</summary>
public enum LogLevel { None, Fatal, Error, Warning, Debug }

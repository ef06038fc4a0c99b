namespace Engine;

/// <summary>Something is missing that no game can do without. The message tells the player what, and the program ends with it.</summary>
public sealed class UnplayableException(string message) : Exception(message);

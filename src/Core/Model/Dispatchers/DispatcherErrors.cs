namespace Hollowmere.Models.Dispatchers;

public static class DispatcherErrors
{
    public const int DispatcherNotFound = 6890;
    public const int VideoNotAvailable = 6900;
    public const int NotEnoughArticles = 6910;
}

/// <summary>Two offers that the shop handles separately.</summary>
public static class DispatcherConsts
{
    /// <summary>Granted through the cross-game account.</summary>
    public const int OrvelIdOfferId = 13;

    /// <summary>Paid in the account's coins.</summary>
    public const int OrvelCoinsOfferId = 42;
}

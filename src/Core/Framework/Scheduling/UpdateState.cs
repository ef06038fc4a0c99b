namespace Hollowmere;

/// <summary>Lets work that need not be done every frame run in every n-th one. The counts are primes, so they seldom meet.</summary>
public static class UpdateState
{
    public static bool LowPriorityPrimeUpdate => Clock.Frame % 29 == 0;
    public static bool MediumPriorityPrimeUpdate => Clock.Frame % 13 == 0;
    public static bool HighPriorityPrimeUpdate => Clock.Frame % 7 == 0;
}

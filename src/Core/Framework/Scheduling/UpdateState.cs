namespace Hollowmere;

/// <summary>
/// Allows work that is not needed every frame to run only in every n-th one. The numbers are primes, so that
/// such work rarely meets in a frame.
/// </summary>
public static class UpdateState
{
    public static bool LowPriorityPrimeUpdate => Clock.Frame % 29 == 0;
    public static bool MediumPriorityPrimeUpdate => Clock.Frame % 13 == 0;
    public static bool HighPriorityPrimeUpdate => Clock.Frame % 7 == 0;
}

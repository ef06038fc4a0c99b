using System.Runtime.CompilerServices;

namespace Hollowmere.GameTests;

/// <summary>The game writes numbers as the player's country does; the tests read them the same way on every machine.</summary>
static class PlainCulture
{
    [ModuleInitializer]
    internal static void Use() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
}

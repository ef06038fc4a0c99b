using System.Runtime.CompilerServices;

namespace Hollowmere.GameTests;

/// <summary>Makes the tests independent of the machine's number format, which the game uses for everything that it shows.</summary>
static class PlainCulture
{
    [ModuleInitializer]
    internal static void Use() =>
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
}

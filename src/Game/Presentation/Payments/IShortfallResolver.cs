using Hollowmere.Models;

namespace Hollowmere.Presentation;

[Flags]
public enum ResolveInsufficientOptions
{
    None = 0,

    /// <summary>Says what is missing where there is no shop for it.</summary>
    ShowFloatingText = 1,

    /// <summary>Also when the price could be paid.</summary>
    Force = 2,
}

/// <summary>Leads a player who cannot pay to where he gets what he lacks.</summary>
public interface IShortfallResolver
{
    /// <summary>Whether something was shown.</summary>
    bool TryResolveInsufficient(Article price, ResolveInsufficientOptions options, Action? onMiniShopClose = null);
}

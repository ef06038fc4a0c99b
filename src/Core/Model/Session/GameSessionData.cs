namespace Hollowmere.Models.Session;

public sealed class GameSessionData
{
    public string? Env { get; set; }
    public string? EnvName { get; set; }
    public DateTime LastLoginAt { get; set; }
    public bool HasOrvelIdRegistered { get; set; }
    public bool IsTester { get; set; }
    public ShopData? Shop { get; set; }

    public sealed class ShopData
    {
        public string? PleyStoreIdSuffix { get; set; }
    }
}

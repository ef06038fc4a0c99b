namespace Hollowmere.Models;

/// <summary>Registers the content classes that are chosen by a category in the JSON.</summary>
public static class WireContents
{
    /// <summary>To be called in each process, before anything from the server is read.</summary>
    public static void Register(Assembly assembly)
    {
        TransactionPayloadConverter.RegisterContent(assembly);
        SpotContentConverter.RegisterContent(assembly);
        LeaderboardContentConverter.RegisterContent(assembly);
        GiftMetadataConverter.RegisterContent(assembly);
    }
}

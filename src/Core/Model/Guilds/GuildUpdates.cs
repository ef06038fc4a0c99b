namespace Hollowmere.Models.Guilds;

[MappedData]
public sealed class GuildReceivedData : ICommandData
{
    public string GuildId { get; set; } = "";

    /// <summary>Null when there is no such guild.</summary>
    public GuildData? Data { get; set; }
}

/// <summary>Announces a guild that was read from the cloud. The model does not keep it.</summary>
[BackendCommand("Guild:Update")]
public sealed class GuildReceived : BackendCommandBase<GameModelContext, GuildReceivedData>
{
    protected override void Execute(GuildReceivedData data) =>
        Context.EventAggregator.TriggerAsync(new GuildEvents.OnGuildReceived(data.GuildId, data.Data));
}

[MappedData]
public sealed class GuildsQueryReceived(List<GuildData>? result) : ICommandData
{
    public GuildsQueryReceived() : this(null) { }

    public List<GuildData>? Result { get; set; } = result;
}

[BackendCommand(CommandName)]
public sealed class GuildQueryReceived : BackendCommandBase<GameModelContext, GuildsQueryReceived>
{
    public const string CommandName = "Guild:QueryReceived";

    protected override void Execute(GuildsQueryReceived data)
    {
        Log.Debug($"Guilds query returned {data.Result?.Count ?? 0} results.", CommandName);
        Context.EventAggregator.TriggerAsync(new GuildEvents.OnGuildsQueryReceived(data.Result));
    }
}

[MappedData]
public sealed class GuildShopInitializedData : ICommandData
{
    /// <summary>One of <see cref="GuildMarketCategory"/>.</summary>
    public string Category { get; set; } = "";

    public string MarketReference { get; set; } = "";
}

[BackendCommand("Guild:Shop:Initialize")]
public sealed class GuildShopInitialized : BackendCommandBase<GameModelContext, GuildShopInitializedData>
{
    protected override void Execute(GuildShopInitializedData data)
    {
        Context.Get<GuildModel>().AddShop(data.Category, data.MarketReference);
        Log.Debug($"Shop initialized category={data.Category} marketRef={data.MarketReference}", "GuildShop");
        Context.EventAggregator.TriggerAsync(new GuildEvents.OnGuildShopInitialized(data.Category, data.MarketReference));
    }
}

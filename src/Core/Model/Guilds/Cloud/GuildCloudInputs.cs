namespace Hollowmere.Models.Guilds;

/// <summary>Asks the cloud for any guild.</summary>
public readonly record struct RequestGuildInput(string GuildId, bool RequestMembers) : ICommandInputData;

/// <summary>Follows the player's guild in the cloud; without an id it stops.</summary>
public readonly record struct SubscribeToGuildInput(string? GuildId) : ICommandInputData;

/// <summary>Follows the invitations and requests of a player who has no guild; without an id it stops.</summary>
public readonly record struct SubscribeToGuildRequestsInput(string? StorageId) : ICommandInputData;

namespace Hollowmere.Models.Guilds;

/// <summary>Reads a guild from the cloud: the player's own or any other.</summary>
public readonly record struct RequestGuildInput(string GuildId, bool RequestMembers) : ICommandInputData;

/// <summary>Subscribes to the player's guild in the cloud; an empty id ends the subscription.</summary>
public readonly record struct SubscribeToGuildInput(string? GuildId) : ICommandInputData;

/// <summary>Subscribes to the invitations and join requests of a player without a guild; an empty id ends the subscription.</summary>
public readonly record struct SubscribeToGuildRequestsInput(string? StorageId) : ICommandInputData;

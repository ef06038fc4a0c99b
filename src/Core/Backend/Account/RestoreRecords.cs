/*
 * Defines the messages for switching to another account. A RestoreRequestData names the current
 * session and the login to restore, and the answer's Result tells how it went. After a conflict, a
 * RestoreActionRequestData sends the player's choice. The generic answers add the game progress of
 * both accounts, in a type that the game supplies.
 */
namespace Hollowmere.Backend;

public sealed class RestoreRequestData
{
    /// <summary>
    /// Null is possible when it comes through Login.RestoreAsync, whereas LoadProgressAsync
    /// requires a token.
    /// </summary>
    public string? CurrentRememberMeToken { get; set; }
    public LoginRequestData? RestoreWith { get; set; }
}

public sealed class RestoreResponse : ResponseData<RestoreResponseData>;

public class RestoreResponseData : IUpdateProfileData
{
    /// <summary>A value of <see cref="RestoreResult"/>.</summary>
    public string? Result { get; set; }

    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }
}

public sealed class RestoreResponse<T> : ResponseData<RestoreResponseData<T>>;

/// <summary>In a conflict, contains the two accounts between which the player chooses.</summary>
public sealed class RestoreResponseData<T> : RestoreResponseData
{
    public RestorePlayerData<T>? CurrentPlayer { get; set; }
    public RestorePlayerData<T>? RestoredPlayer { get; set; }
}

/// <summary>
/// One side of the conflict. Its token identifies that account, so the restored player's token can
/// serve as RestoredRememberMeToken in the choice.
/// </summary>
public sealed class RestorePlayerData<T> : IUpdateProfileData
{
    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }
    /// <summary>
    /// The progress in the game's own type, for showing the player what each account holds.
    /// </summary>
    public T? GameData { get; set; }

    [Obsolete("Moved to Profile")]
    public string? PlayerId { get; set; }
}

public sealed class RestoreActionRequestData
{
    public string? CurrentRememberMeToken { get; set; }
    public string? RestoredRememberMeToken { get; set; }

    /// <summary>A value of <see cref="RestoreAction"/>.</summary>
    public string? Action { get; set; }
}

public sealed class RestoreActionResponse : ResponseData<RestoreActionResponseData>;

public sealed class RestoreActionResponseData : IUpdateProfileData
{
    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }

    [Obsolete("Moved to Profile")]
    public List<string>? LoginTypes { get; set; }
}

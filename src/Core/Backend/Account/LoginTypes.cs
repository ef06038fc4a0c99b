/*
 * Collects the strings by which client and server name login methods, linked sign-ins and the
 * outcomes of a restore. They are part of the protocol, so changing a value changes what is sent
 * or recognised. LoginType and LoginTypeEnum are separate sets and not interchangeable: an account
 * login is "orvel_id-login" in the first, while the linked account is "orvel_id" in the second.
 */
namespace Hollowmere.Backend;

/// <summary>The ways to log in.</summary>
public static class LoginType
{
    public const string Guest = "guest";
    public const string RememberMeToken = "remember_me_token";
    public const string Email = "email";
    public const string Registration = "registration";
    public const string GoogleIdToken = "google_id_token";
    public const string GoogleAuthCode = "google_auth_code";
    public const string AppleGameCenterIdentity = "ios";
    public const string AppleGameCenterSignature = "ios_signature";
    public const string AppleGameCenterSignatureLogin = "ios_signature_login";
    public const string GoogleAuthCodeLogin = "google_auth_code_login";
    public const string Facebook = "facebook";
    public const string DeviceId = "device_id";
    public const string DeviceIdWithMigration = "device_id_with_migration";
    public const string Impersonate = "impersonate";
    public const string OrvelIdLogin = "orvel_id-login";
    /// <summary>
    /// Also sent with the mailed code, even if the code was requested by OrvelIdApi.LoginAsync.
    /// </summary>
    public const string OrvelIdRegistration = "orvel_id-registration";
}

/// <summary>The sign-ins that a profile may be linked to.</summary>
public static class LoginTypeEnum
{
    public const string GooglePlay = "google";
    public const string GoogleGames = "googleGames";
    public const string GameCenter = "iOs";
    public const string GameCenterTeam = "ios_team";
    public const string OrvelId = "orvel_id";
}

/// <summary>The outcome of a request to restore another account.</summary>
public static class RestoreResult
{
    /// <summary>
    /// SendAuthCodeAsync adopts the session for this result as for Ok, but forces a heartbeat only
    /// for Ok.
    /// </summary>
    public const string AutoRestored = "auto_restored";
    public const string Ok = "ok";
    /// <summary>
    /// The session stays as it is until the player has chosen; Login.RestoreActionAsync sends that
    /// choice.
    /// </summary>
    public const string Conflict = "conflict";
}

/// <summary>The player's choice between two accounts.</summary>
public static class RestoreAction
{
    public const string Restore = "restore";
    public const string Replace = "replace";
}

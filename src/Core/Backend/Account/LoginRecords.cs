/*
 * Defines the bodies and answers of the login and device id requests. The classes hold data only,
 * and most members are nullable because an answer may lack them. Answers that carry a new token
 * and profile implement IUpdateProfileData, which lets Login adopt them all through one method.
 * The account-specific request extends the general one with a context.
 */
namespace Hollowmere.Backend;

/// <summary>A response that contains new session data.</summary>
public interface IUpdateProfileData
{
    string? RememberMeToken { get; }
    Profile? Profile { get; }
}

/// <summary>
/// Says how the player identifies: LoginType takes a value of the LoginType class, and which other
/// members are filled depends on it. It serves as the body of a login and, inside
/// RestoreRequestData, as the account to restore.
/// </summary>
public class LoginRequestData
{
    [Obsolete("Should use constructor with parameters instead!")]
    public LoginRequestData() { }

    public LoginRequestData(string loginType, string? identity, string? credentials = null, string? language = null) =>
        (LoginType, Identity, Credentials, Language) = (loginType, identity, credentials, language);

    public string? LoginType { get; set; }
    public string? Identity { get; set; }
    public string? Credentials { get; set; }
    public string? Language { get; set; }
}

public sealed class OrvelIdLoginRequestData : LoginRequestData
{
    /// <summary>
    /// Leaves Context null. The overload with the marketing flag is the one that fills it.
    /// </summary>
    public OrvelIdLoginRequestData(string loginType, string? identity, string? credentials, string? language)
        : base(loginType, identity, credentials, language) { }

    public OrvelIdLoginRequestData(string loginType, string? identity, bool hasAllowedMarketing, string? credentials, string? language)
        : base(loginType, identity, credentials, language) => Context = new() { HasAllowedMarketing = hasAllowedMarketing };

    public OrvelIdLoginRequestContext? Context { get; set; }
}

/// <summary>
/// Login sets only the marketing flag, so the other members go out with the defaults given here.
/// </summary>
public sealed class OrvelIdLoginRequestContext
{
    public bool HasAllowedMarketing { get; set; }
    public string Country { get; set; } = "";
    public bool AuthCode { get; set; } = true;
    public string EmailType { get; set; } = "direct_link_with_auth_code";
}

public sealed class LoginResponse : ResponseData<LoginResponseData>;

/// <summary>
/// Carries the access token in addition to the interface's members, so LoginAsync has to copy that
/// one separately.
/// </summary>
public sealed class LoginResponseData : IUpdateProfileData
{
    public string? GameAccessToken { get; set; }
    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }
    public ConsentManagementData? ConsentManagement { get; set; }
}

public sealed class ConsentManagementData
{
    public bool Required { get; set; }
}

public sealed class Profile
{
    public string? PlayerId { get; set; }
    public string? Email { get; set; }
    /// <summary>
    /// Null while no account is linked; Login.HasOrvelId tests just this.
    /// </summary>
    public OrvelIdProfile? OrvelIdProfile { get; set; }

    /// <summary>Values of <see cref="LoginTypeEnum"/>.</summary>
    public List<string>? LoginTypes { get; set; }
}

public sealed class UpdateDeviceIdRequestData
{
    public string? RememberMeToken { get; set; }
    public string? DeviceId { get; set; }
}

public sealed class UpdateProfileResponse : ResponseData<UpdateProfileResponseData>;

/// <summary>
/// Answers both the device id update and the account profile update. When a profile update is
/// rejected as outdated, Data can still be present and holds the current profile.
/// </summary>
public sealed class UpdateProfileResponseData : IUpdateProfileData
{
    public string? RememberMeToken { get; set; }
    public Profile? Profile { get; set; }
}

public sealed class DisconnectDeviceIdRequestData
{
    public string? RememberMeToken { get; set; }
    public string? DeviceId { get; set; }
}

public sealed class DisconnectIdResponse : ResponseData<DisconnectIdResponseData>;

public sealed class DisconnectIdResponseData;

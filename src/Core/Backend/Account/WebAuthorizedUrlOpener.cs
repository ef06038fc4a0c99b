/*
 * Chooses the target and parameters for each kind of page and leaves requesting and opening the
 * URL to the facade. The static methods build the parameters alone, so that other code can use
 * them without opening a page.
 */
namespace Hollowmere.Backend;

/// <summary>Opens pages of the account site and the web shop with the player logged in.</summary>
public sealed class WebAuthorizedUrlOpener(BackendFacade backendFacade)
{
    static readonly (string Name, string Value) CurrentProject = ("game_shop_target", "#current_project_code#");

    public void OpenOrvelIdProfile() => backendFacade.OpenWebAuthorizedUrl("profile", [CurrentProject]);

    public void OpenWebAuthorizedUrlForCga(string target) =>
        backendFacade.OpenWebAuthorizedUrl(target, GetWebAuthorizedParamDataForCga(target));

    public void OpenWebAuthorizedUrlForRedeemCode(string? code) =>
        backendFacade.OpenWebAuthorizedUrl("redeem_code", GetWebAuthorizedParamDataForRedeemCode(code));

    /// <summary>
    /// The target doesn't influence the parameters, so each call gives a new list with just the
    /// project.
    /// </summary>
    public static List<(string Name, string Value)> GetWebAuthorizedParamDataForCga(string _) => [CurrentProject];

    /// <summary>
    /// A null code still sends "gift_code", with an empty value, so the list always has two
    /// entries.
    /// </summary>
    public static List<(string Name, string Value)> GetWebAuthorizedParamDataForRedeemCode(string? code) =>
        [CurrentProject, ("gift_code", code ?? "")];
}

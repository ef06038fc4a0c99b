namespace Hollowmere.Backend;

public interface ITokenStorage
{
    string? GetToken();

    /// <summary>An empty token leaves the stored one in place.</summary>
    void SaveToken(string? token);
}

/// <summary>Keeps a token in the <see cref="Vault"/>.</summary>
public class TokenPlayerPrefsStorage(string key) : ITokenStorage
{
    public virtual string? GetToken() => Vault.Get(key);

    public virtual void SaveToken(string? token)
    {
        if (!string.IsNullOrEmpty(token)) Vault.Set(key, token);
    }

    public virtual void DeleteToken() => Vault.Delete(key);
}

/// <summary>The token that logs the player in at the next start.</summary>
public sealed class RememberMeTokenPlayerPrefsStorage() : TokenPlayerPrefsStorage("RememberMeToken");

using System.Security.Cryptography;
using System.Text;

namespace Hollowmere.Server;

/// <summary>A run of the game, from its login to the next.</summary>
sealed class Session
{
    [Column("hash")] public string Hash { get; set; } = "";
    [Column("player")] public int Player { get; set; }
    [Column("last_batch")] public int LastBatch { get; set; }
}

/// <summary>Decides who may play which company. Of secrets, only the hash is stored.</summary>
sealed class Accounts(GameServer server)
{
    const string Device = "device", RememberMe = "remember_me";

    readonly Save _save = server.Save;
    readonly Dictionary<int, string> _cloudTokens = [];
    readonly Dictionary<string, int> _lent = [];

    public Answer Login(LoginRequestData? login) => login switch
    {
        { LoginType: LoginType.DeviceId or LoginType.DeviceIdWithMigration, Identity: { Length: > 0 } device } =>
            Open(PlayerOf(device), null),
        { LoginType: LoginType.RememberMeToken, Identity: { Length: > 0 } token } => Owner(RememberMe, token) is { } player
            ? Open(player, token)
            : Answer.Refuse(Refusal.UnknownToken),
        { LoginType: LoginType.Impersonate, Identity: { } token } when _lent.Remove(Hash(token), out int player) =>
            Open(player, rememberMeToken: ""),                           // no new token, which would replace the player's own
        _ => Answer.Refuse(Refusal.NotHere),
    };

    /// <summary>The running session with this token; null when it has ended or belongs to another player.</summary>
    public Session? Find(string accessToken, string player)
    {
        var session = _save.First<Session>("SELECT * FROM session WHERE hash = ? AND ended = 0", Hash(accessToken));
        return session?.Player.ToString(CultureInfo.InvariantCulture) == player ? session : null;
    }

    /// <summary>Returns a token for one login as this player.</summary>
    public string CreateLoginToken(int player)
    {
        string token = NewSecret();
        _lent[Hash(token)] = player;
        return token;
    }

    public string NewCloudToken(Session session)
    {
        string token = NewSecret();
        _cloudTokens[session.Player] = Hash(token);
        return token;
    }

    /// <summary>Whether the token is the right one. Each can only be tried once.</summary>
    public bool UseCloudToken(Session session, string? token) =>
        _cloudTokens.Remove(session.Player, out string? hash) && hash == Hash(token ?? "");

    /// <summary>Resets the session when the game starts: batches count from 1 again.</summary>
    public void Begin(Session session)
    {
        _save.Execute("UPDATE session SET last_batch = 0 WHERE hash = ?", session.Hash);
        _save.Execute("DELETE FROM answer WHERE session = ? OR session NOT IN (SELECT hash FROM session WHERE ended = 0)", session.Hash);
    }

    /// <summary>Lets another device log in as the token's player.</summary>
    public Answer AddDevice(UpdateDeviceIdRequestData? request) => _save.InTransaction(() =>
    {
        if (request is not { RememberMeToken: { } token, DeviceId: { Length: > 0 } device } || Owner(RememberMe, token) is not { } player)
            return Answer.Refuse(Refusal.UnknownToken);
        Add(Device, device, player);
        return Answer.Ok(new UpdateProfileResponseData { RememberMeToken = token, Profile = ProfileOf(player) });
    });

    public void TransferDevices(int from, int to) =>
        _save.Execute("UPDATE credential SET player = ? WHERE kind = ? AND player = ?", to, Device, from);

    int PlayerOf(string device)
    {
        if (Owner(Device, device) is { } known) return known;
        // An unknown device gets the only company that there is: a lost credential must not lose the company.
        int player = server.Options.ManyPlayers ? server.Players.Found() : server.Players.FindOnlyPlayer() ?? server.Players.Found();
        Add(Device, device, player);
        return player;
    }

    Answer Open(int player, string? rememberMeToken)
    {
        if (rememberMeToken is null)
        {
            _save.Execute("DELETE FROM credential WHERE kind = ? AND player = ?", RememberMe, player);
            Add(RememberMe, rememberMeToken = NewSecret(), player);
        }
        string accessToken = NewSecret();
        _save.Execute("DELETE FROM session WHERE player = ? AND ended = 1", player);
        _save.Execute("UPDATE session SET ended = 1 WHERE player = ?", player);
        _save.Execute("INSERT INTO session (hash, player, started_at, ended, last_batch) VALUES (?, ?, ?, 0, 0)",
            Hash(accessToken), player, server.Clock.Now.ToUnix());
        return Answer.Ok(new LoginResponseData
        {
            GameAccessToken = accessToken,
            RememberMeToken = rememberMeToken,
            Profile = ProfileOf(player),
            ConsentManagement = new(),
        });
    }

    int? Owner(string kind, string secret) =>
        _save.First<Credential>("SELECT player FROM credential WHERE kind = ? AND hash = ?", kind, Hash(secret))?.Player;

    void Add(string kind, string secret, int player) =>
        _save.Execute("INSERT OR REPLACE INTO credential (hash, kind, player, created_at) VALUES (?, ?, ?, ?)",
            Hash(secret), kind, player, server.Clock.Now.ToUnix());

    static Profile ProfileOf(int player) => new() { PlayerId = player.ToString(CultureInfo.InvariantCulture), LoginTypes = [] };

    static string NewSecret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    sealed class Credential
    {
        [Column("player")] public int Player { get; set; }
    }
}

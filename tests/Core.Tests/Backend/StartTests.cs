/*
 * Takes BackendFacade through the start of the game against a test server: login, start, initial
 * data and definitions, along with downloads and the opening of web pages. Session and Definitions
 * build the usual good answers, and the tests change or damage them. Most cases look at what
 * remains after a failure: tokens, stored files and popups must be as they were before. A login
 * has to come before StartGameAsync and UpdateDeviceIdAsync, which throw without one.
 */
using System.Security.Cryptography;

namespace Hollowmere.CoreTests.Backend;

/// <summary>The calls of the game's start: who the player is, which definitions hold, and the player's state.</summary>
public sealed class StartTests : IDisposable
{
    /// <summary>
    /// Part of both tokens and used as the mail address too, so one search of the log covers all
    /// three.
    /// </summary>
    const string Secret = "secret-of-the-player";

    readonly TestClient _client = new();

    BackendFacade Backend => _client.Backend;

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_login_is_kept_and_shown_with_every_request_but_never_in_the_log()
    {
        using var server = new TestServer(request => request.Path == "/login"
            ? request.Ok(Session(Secret + "-1", Secret + "-2"))
            : request.Ok(new ResponseData { Success = true, Time = TestServer.Start.AddHours(1) }));
        using var log = new LogRecorder();
        _client.Connect(server);
        // Without a login, the call throws and sends nothing, so the first request that the server
        // sees below is the login.
        Assert.Throws<InvalidOperationException>(() => _client.Await(Backend.StartGameAsync()));

        Assert.True(_client.Await(Backend.Login.LoginAsync(new(LoginType.DeviceId, DeviceIdentity.Get()))).Success);
        Assert.True(_client.Await(Backend.StartGameAsync()).Success);

        var (login, start) = (server.Requests.First(), server.Requests.Last());
        Assert.False(login.Headers.ContainsKey("ZVRA-Game-Access-Token"));
        Assert.Equal((Secret + "-1", "42"), (start.Headers["ZVRA-Game-Access-Token"], start.Headers["ZVRA-Player-Id"]));
        Assert.Equal("""{"Store":"google_play","Version":"1.2.3","Language":"en"}""", start.Headers["ZVRA-Client-Information"]);
        // The start time comes from the answer to the start request, which is one hour later than
        // the time in the login's answer.
        Assert.Equal(TestServer.Start.AddHours(1), Backend.GameStarted);
        // A new storage object reads the token back, so it was really stored and not just held in
        // memory.
        Assert.Equal(Secret + "-2", new RememberMeTokenPlayerPrefsStorage().GetToken());
        Assert.DoesNotContain(Secret, log.Text);
        Assert.DoesNotContain(DeviceIdentity.Get(), log.Text);
        Assert.DoesNotContain(Device.Id, log.Text);
    }

    [Theory]
    [InlineData("""{"Success":false,"Error":{"Code":2}}""", 2)]
    [InlineData("""{"Success":true}""", 3002)]
    public void A_login_that_fails_changes_nothing(string answer, long code)
    {
        string next = "";
        // The handler looks at next on each request: the first login gets a good session, and the
        // assignment below switches the second to the failing answer.
        using var server = new TestServer(request => next == "" ? request.Ok(Session("first", "kept")) : request.Send(next));
        _client.Connect(server);
        var login = new LoginRequestData(LoginType.RememberMeToken, Secret);
        _client.Await(Backend.Login.LoginAsync(login));
        next = answer;

        var refused = _client.Await(Backend.Login.LoginAsync(login));

        Assert.Equal((false, code), (refused.Success, refused.Error.Code));
        // Tokens and profile are still those of the first login, both in memory and, below, in
        // storage.
        Assert.Equal(
            ("first", "kept", "42"), (Backend.Login.GameAccessToken, Backend.Login.RememberMeToken, Backend.Login.Profile!.PlayerId));
        Assert.Equal("kept", new RememberMeTokenPlayerPrefsStorage().GetToken());
        Assert.Empty(_client.Popups.Codes);                              // the start decides what the player sees
    }

    [Fact]
    public void A_new_device_id_replaces_the_session_and_an_empty_token_not_the_stored_one()
    {
        // The two paths give different tokens to remember, so the last check can tell what is in
        // memory from what is in storage.
        using var server = new TestServer(request => request.Ok(Session("access", request.Path == "/login" ? "kept" : "")));
        _client.Connect(server);
        Assert.Throws<InvalidOperationException>(() => _client.Await(Backend.Login.UpdateDeviceIdAsync()));
        _client.Await(Backend.Login.LoginAsync(new(LoginType.DeviceId, "device")));
        _client.Await(Backend.Login.UpdateDeviceIdAsync());
        Assert.Equal(DeviceIdentity.Get(), server.Requests.Last().Read<UpdateDeviceIdRequestData>().DeviceId);
        Assert.Equal(("", "kept"), (Backend.Login.RememberMeToken, new RememberMeTokenPlayerPrefsStorage().GetToken()));
    }

    [Fact]
    public void Initial_data_come_group_by_group_until_one_fails()
    {
        using var server = new TestServer(request => request.Send(request.Path == "/b"
            ? """{"Success":false,"Error":{"Code":5}}"""
            : $$"""{"Success":true,"Data":[{"Type":"{{request.Path}}","Data":1}]}"""));
        // Three groups, asked one after another. In the second, "a2" succeeds and "b" fails, so
        // the third must not be asked for at all.
        server.InitialDataUrls.AddRange([[server.Url + "a"], [server.Url + "a2", server.Url + "b"], [server.Url + "c"]]);
        _client.Connect(server);
        var parser = new Parts();

        Assert.False(_client.Await(Backend.LoadInitialData(parser)));

        // What succeeded beside the failure is still parsed.
        Assert.Equal(["/a", "/a2"], parser.Types);
        // Sorted first, because the requests within one group need not arrive in a fixed order.
        Assert.Equal(["/a", "/a2", "/b"], server.Requests.Select(request => request.Path).Order());
        Assert.Equal([5], _client.Popups.Codes);
    }

    [Theory]
    [InlineData("none")]
    [InlineData("damaged")]
    [InlineData("the same")]
    public void The_definitions_become_those_of_the_server(string before)
    {
        byte[] file = RandomNumberGenerator.GetBytes(100_000);
        using var server = new TestServer(request => request.Send(file));
        string path = Path.Combine(_client.Folder, "data.sqlite");
        // The damaged file is the first half of the right one, so it exists but its checksum
        // differs.
        if (before != "none") AtomicFile.Write(path, before == "damaged" ? file[..50_000] : file);

        _client.Await(Backend.UpdateDefinitionsAsync(Definitions(server, file), path));

        Assert.Equal(file, File.ReadAllBytes(path));
        // A file that already has the announced checksum is not downloaded again; a missing or
        // damaged one costs one request.
        Assert.Equal(before == "the same" ? 0 : 1, server.Requests.Count);
    }

    [Theory]
    [InlineData("cut short")]
    [InlineData("other")]
    [InlineData("page")]
    public void A_bad_download_leaves_the_old_definitions(string fault)
    {
        byte[] file = RandomNumberGenerator.GetBytes(100_000);
        // The first case ends before its announced length, the second is a complete answer with
        // the wrong content, and the third is a web page. Length alone would not reveal the last
        // two, so the checksum has to.
        using var server = new TestServer(request => fault switch
        {
            "cut short" => request.Send(file[..50_000], missing: 50_000),
            "other" => request.Send(file[..50_000]),
            _ => request.Send("<html>"),
        });
        string path = Path.Combine(_client.Folder, "data.sqlite");
        AtomicFile.Write(path, "old");

        Assert.Throws<InvalidDataException>(() => _client.Await(Backend.UpdateDefinitionsAsync(Definitions(server, file), path)));

        // The old file must survive byte for byte, so a download may take its place only after it
        // has been checked.
        Assert.Equal("old", File.ReadAllText(path));
    }

    [Fact]
    public void A_file_is_replaced_only_by_a_download_that_succeeds()
    {
        string path = Path.Combine(_client.Folder, "news.txt");
        // The 404 has a body of its own, "sorry", which must not end up in the file.
        using var server = new TestServer(request =>
            request.Path.Contains("gone") ? request.Send("sorry", "404 Not Found") : request.Send("news"));
        DownloadUtils.DownloadFile(server.Url + "today", path);
        DownloadUtils.DownloadFile(server.Url + "gone", path);
        Assert.Equal("news", File.ReadAllText(path));
    }

    [Fact]
    public void Pages_open_in_the_browser_and_programs_never()
    {
        // The handler reads this variable at each request, so the assignment below makes the same
        // server hand out a file address.
        string page = "https://example.org/help";
        using var server = new TestServer(request => request.Ok(new SupportUrlResponse { Success = true, Data = new() { Url = page } }));
        _client.Connect(server);
        Backend.OpenSupport("trains");
        _client.Until(() => _client.OpenedUrl == page);
        // The topic given to OpenSupport travels as the node parameter.
        Assert.Equal("/support_url?node=trains", server.Requests.Single().Path);

        page = "file:///bin/sh";
        Backend.WebAuthorizedUrlOpener.OpenWebAuthorizedUrlForRedeemCode(null);
        _client.Until(() => server.Requests.Count == 2);
        // The request count shows only that the server was asked. These frames give the client
        // time to handle the answer, or the next check could pass too early.
        _client.Frames(50);
        Assert.Equal("https://example.org/help", _client.OpenedUrl);
        Assert.Contains(
            """[{"Name":"game_shop_target","Value":"#current_project_code#"},{"Name":"gift_code","Value":""}]""",
            server.Requests.Last().Text);
    }

    /// <summary>
    /// The checksum is the lower-case SHA-1 of the right file, whatever bytes the server then
    /// sends, so a wrong download cannot match it.
    /// </summary>
    static DefinitionsResponseData Definitions(TestServer server, byte[] file) =>
        new() { Url = server.Url + "file", Checksum = Convert.ToHexStringLower(SHA1.HashData(file)) };

    static LoginResponse Session(string access, string remember) => new()
    {
        Success = true,
        Time = TestServer.Start,
        Data = new() { GameAccessToken = access, RememberMeToken = remember, Profile = new() { PlayerId = "42", Email = Secret } },
    };

    /// <summary>
    /// Stands in for the game's parser and notes the types in the order in which they are handed
    /// over.
    /// </summary>
    sealed class Parts : IDataParser
    {
        public List<string?> Types { get; } = [];

        public void ParseData(InitialDataResponse response) => Types.AddRange(response.Data!.Select(part => part.Type));
    }
}

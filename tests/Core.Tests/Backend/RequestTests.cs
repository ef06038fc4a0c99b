/*
 * Sets RequestSender against local servers that stall, break off, refuse or send nonsense, and
 * checks the code, the status, the number of tries and the pauses between them. Fail acts out the
 * faults that the Faults table names, so a new row needs a case of the same name there. The
 * client's timers belong to the test: ExpireTimeouts ends a wait at once, and Pauses lists the
 * delays before retries. LogRecorder shows that tokens and personal data do not reach the log.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Hollowmere.CoreTests.Backend;

/// <summary>Whatever a server does to a request, the caller gets an answer with the right code.</summary>
public sealed class RequestTests : IDisposable
{
    /// <summary>
    /// Put into answers and request bodies, so that finding it in an error or in the log means that
    /// their content leaked.
    /// </summary>
    const string Secret = "token-that-nobody-may-read";

    readonly TestClient _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// Code 3001 goes with a broken exchange or an error status, 3002 with an answer that arrived
    /// but cannot be read. Status 5000 marks a timeout and 5002 a failed connection. Only faults
    /// that may pass are tried again: one try and three retries make 4, while a 403 or an
    /// unreadable answer ends after the first.
    /// </summary>
    public static TheoryData<string, long, int, int> Faults => new()
    {
        // what the server does, code, status, tries
        { "never answers", 3001, 5000, 4 },
        { "stops within its answer", 3001, 5000, 4 },
        { "is cut short", 3001, 5002, 4 },
        { "hangs up", 3001, 5002, 4 },
        { "breaks down", 3001, 500, 4 },
        { "forbids", 3001, 403, 1 },
        { "sends a page", 3002, 0, 1 },
        { "sends half an answer", 3002, 0, 1 },
        { "sends nothing", 3002, 0, 1 },
        { "sends null", 3002, 0, 1 },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_fault_of_the_server_becomes_a_failed_answer(string fault, long code, int status, int tries)
    {
        using var server = new TestServer(request => Fail(request, fault));
        using var log = new LogRecorder();
        var answer = _client.Await(
            _client.Backend.RequestSender.SendDataAsync<LoginResponse>(server.Url, new { Question = 1 }, maxRetryCount: 3));

        Assert.Equal((false, code, status), (answer.Success, answer.Error.Code, answer.Error.StatusCode));
        // The header counts from 0, so four tries carry 0, 1, 2 and 3.
        Assert.Equal(Enumerable.Range(0, tries).Select(no => $"{no}"), server.Requests.Select(request => request.Headers["ZVRA-Retry-No"]));
        // Id and body must stay the same over all tries, or a server could not tell a repeat from
        // a new request.
        Assert.Single(server.Requests.Select(request => (request.Headers["ZVRA-Request-Id"], request.Text)).Distinct());
        // The pause doubles before each retry. A single try leaves nothing to take, so no pause
        // may be recorded.
        Assert.Equal(new[] { 1.0, 2, 4 }.Take(tries - 1), _client.Timers.Pauses);
        Assert.DoesNotContain(Secret, answer.Error.ToString());
        Assert.DoesNotContain(Secret, log.Text);
    }

    [Fact]
    public void More_than_five_more_tries_are_never_made()
    {
        using var server = new TestServer(request => request.Send("", "503 Service Unavailable"));
        _client.Await(_client.Backend.RequestSender.SendGetAsync<ResponseData>(server.Url, maxRetryCount: 9));
        // Nine retries are asked for and five are made. The pauses double up to 8, and the fifth
        // is held at 10 where doubling would give 16.
        Assert.Equal([1, 2, 4, 8, 10], _client.Timers.Pauses);
    }

    [Theory]
    [InlineData("")]
    [InlineData("http://127.0.0.1:1/")]
    public void An_address_without_a_server_is_a_failed_answer(string url)
    {
        // Neither an empty address nor a port where nobody listens may throw; the caller sees both
        // as code 3001.
        var answer = _client.Await(_client.Backend.RequestSender.SendGetAsync<ResponseData>(url, maxRetryCount: 0));
        Assert.Equal((false, 3001), (answer.Success, answer.Error.Code));
    }

    [Fact]
    public void A_server_that_the_system_does_not_trust_gets_no_request()
    {
        using var key = RSA.Create(2048);
        var itself = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        // The certificate names the address and is valid today, so its being self-signed is the
        // one reason left to refuse it.
        var names = new SubjectAlternativeNameBuilder();
        names.AddIpAddress(IPAddress.Loopback);
        itself.CertificateExtensions.Add(names.Build());
        using var certificate = itself.CreateSelfSigned(Clock.Utc.AddDays(-1), Clock.Utc.AddDays(1));
        using var server = new TestServer(request => request.Ok(new ResponseData { Success = true }), certificate);

        var answer = _client.Await(_client.Backend.RequestSender.SendGetAsync<ResponseData>(server.Url, maxRetryCount: 0));

        Assert.Equal((3001, 5002), (answer.Error.Code, answer.Error.StatusCode));
        // The connection fails during the TLS handshake, before the request with its headers is
        // sent.
        Assert.Empty(server.Requests);
    }

    [Fact]
    public void The_log_of_a_failed_request_leaves_out_who_the_player_is()
    {
        using var server = new TestServer(request => request.Send("", "500 No"));
        using var log = new LogRecorder();
        // One body is an object with secrets inside a nested array, the other is text that is
        // already JSON; both must be masked.
        object[] bodies =
        [
            new
            {
                Visible = "yes", Inner = new[] { new { RememberMeToken = Secret, Identity = Secret } }, Email = Secret, DeviceId = Secret
            },
            $$"""{"Visible":"yes","GameAccessToken":"{{Secret}}"}""",
        ];
        foreach (object body in bodies)
            _client.Await(_client.Backend.RequestSender.SendDataAsync<ResponseData>(server.Url, body, maxRetryCount: 0));

        // Split gives one part more than there are matches, so 2 means that both bodies were
        // logged. Without this, an empty log would pass the next check.
        Assert.Equal(2, log.Text.Split("requestData={\"Visible\":\"yes\"").Length - 1);
        Assert.DoesNotContain(Secret, log.Text);
    }

    [Fact]
    public void Debug_data_tell_how_long_the_server_and_the_reading_took()
    {
        using var server = new TestServer(async request =>
        {
            await Task.Delay(50);
            await request.Ok(new ResponseData { Success = true });
        });
        var answer = _client.Await(
            _client.Backend.RequestSender.SendGetAsync<ResponseData>(server.Url, maxRetryCount: 0, includeDebugData: true));
        // The server waits 50 ms; the lower bound of 40 leaves room for imprecise timers.
        Assert.True(answer.DebugData!.RequestTime > TimeSpan.FromMilliseconds(40));
        Assert.True(answer.DebugData.ProcessingTime > TimeSpan.Zero);
    }

    /// <summary>
    /// Runs once for each try. The answer it prepares is a successful one with a token in it, so a
    /// client that ignored the status 500 or 403 would report success.
    /// </summary>
    async Task Fail(TestRequest request, string fault)
    {
        string answer = $$"""{"Success":true,"Data":{"GameAccessToken":"{{Secret}}"} }""";
        switch (fault)
        {
            case "never answers":
                _client.Timers.ExpireTimeouts();
                // Holding the connection open makes the client see a timeout, 5000, and not a
                // closed connection, 5002.
                await request.Hold();
                break;
            case "stops within its answer":
                await request.Send([1], missing: 10);
                await Task.Delay(100);                                   // until the first piece has arrived, which restarts the timeout
                _client.Timers.ExpireTimeouts();
                await request.Hold();
                break;
            // Ten bytes more are announced than sent, and the connection then ends, so the client
            // knows that the body is incomplete.
            case "is cut short": await request.Send([1], missing: 10); break;
            case "hangs up": break;
            case "breaks down": await request.Send(answer, "500 Internal Server Error"); break;
            case "forbids": await request.Send(answer, "403 Forbidden"); break;
            case "sends a page": await request.Send($"<html><body>Log in to this network! {Secret}</body></html>"); break;
            // Takes off the closing quote, both braces and the end of the token, so the JSON stops
            // in the middle of a string.
            case "sends half an answer": await request.Send(answer[..^9]); break;
            case "sends nothing": await request.Send(""); break;
            case "sends null": await request.Send("null"); break;
        }
    }
}

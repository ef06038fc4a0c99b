/*
 * Follows a code from a link to the server: ReengagementCode stores the codes it finds, sends the
 * stored ones through a connected backend and forgets or keeps each by the answer. The stored
 * codes are reached through static methods and outlive a single call, so each test makes its
 * TestClient before it touches them. Codes reads back what is stored at that moment.
 */
using Hollowmere.CoreTests.Model;
using Hollowmere.Models.Gifts;

namespace Hollowmere.CoreTests.Backend;

/// <summary>
/// Tests of one xunit collection do not run at the same time, which matters because the stored
/// codes are shared state.
/// </summary>
[Collection("application")]
public sealed class ReengagementCodeTests
{
    [Theory]
    [InlineData("https://example.org/?deep_link_value=reengagement&deep_link_sub1=OWL", "OWL")]
    [InlineData("https://example.org/reengagement/OWL", "OWL")]
    [InlineData("https://example.org/reengagement/")]
    [InlineData("https://example.org/?deep_link_value=other&deep_link_sub1=OWL")]
    [InlineData("no address")]
    public void The_code_of_a_link_is_kept(string link, params string[] codes)
    {
        using var client = new TestClient();
        ReengagementCode.TryProcessReengagementLink(link, TestGame.Definitions);
        // The second call checks that a link opened twice stores its code once.
        ReengagementCode.TryProcessReengagementLink(link, TestGame.Definitions);
        Assert.Equal(codes, Codes());
    }

    [Fact]
    public void Codes_are_sent_and_forgotten_when_the_server_does_not_know_them()
    {
        // OWL is answered with 10001 and is forgotten; FOX gets 3, another failure, and stays
        // stored.
        using var server = new TestServer(request => request.Ok(
            new CommandResponseData { Success = false, Error = new ErrorData { Code = request.Text.Contains("OWL") ? 10001 : 3 } }));
        using var client = new TestClient();
        client.Connect(server);
        // Dated 1970, this code is dropped without being sent, which is why three stored codes
        // lead to two requests.
        ReengagementCode.AddCode(new("OLD", DateTime.UnixEpoch));
        foreach (string code in (string[])["OWL", "FOX"]) ReengagementCode.ProcessReengagementCode(code, TestGame.Definitions);

        ReengagementCode.SendReengagementCodes(client.Backend);
        client.Until(() => server.Requests.Count == 2 && Codes().Count() == 1);

        Assert.Equal(["FOX"], Codes());
    }

    /// <summary>The answer with the gift also brings whatever else the server had ready.</summary>
    [Fact]
    public void What_a_good_code_brings_arrives_at_once()
    {
        using var server = new TestServer(request => request.Ok(new
        {
            Success = true,
            Data = new { Commands = new[] { new { Command = "Test:Arrive", Id = "gift", Data = new TrainArrived { Id = 7 } } } },
        }));
        using var client = new TestClient();
        client.Connect(server);
        ReengagementCode.ProcessReengagementCode("OWL", TestGame.Definitions);

        ReengagementCode.SendReengagementCodes(client.Backend);
        // InitSenders is not called here, so the command can only come from the answer to the code
        // itself.
        client.Until(() => client.Depot.Arrived.Count > 0);

        Assert.Equal([7], client.Depot.Arrived);
    }

    static IEnumerable<string> Codes() => ReengagementCode.LoadData().Select(data => data.Code);
}

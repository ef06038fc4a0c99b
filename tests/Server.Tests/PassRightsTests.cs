/*
 * Plays an event and a lesson through raw commands and compares the code of each answer with 0 or
 * Refused. xUnit makes a new instance for each test, so both begin with their own server, the same
 * player file and batch number 1. Within a test the order counts: the refusals are checked before
 * the command that earns the right or must succeed.
 */
namespace Hollowmere.ServerTests;

/// <summary>Tests a game that asks for what only an event's pass pays, or a lesson gives.</summary>
public sealed class PassRightsTests : IDisposable
{
    /// <summary>
    /// Free and Pass share a number but not a use: Free is sent as a MilestoneId, Pass as both
    /// OfferId and PackId.
    /// </summary>
    const int Harvest = 25001, Free = 25010, Premium = 25011, Pass = 25010, Refused = 40001;

    readonly InnerServer _server = new(null, "--dev", $"--player={Path.Combine(AppContext.BaseDirectory, "Players/veteran.json")}");
    readonly WireClient _client;
    int _batch;

    public PassRightsTests() => _client = new(_server);

    [Fact]
    public void Only_who_has_bought_the_pass_is_paid_by_it()
    {
        Assert.Equal(0, Send("Event:Initialize", $$"""{"EventId":{{Harvest}}}"""));
        Assert.Equal(0, Send("Event:Activate", $$"""{"EventId":{{Harvest}}}"""));
        Assert.Equal(0, Send("Warehouse:AddArticle", """{"ArticleId":25001,"Amount":9000}"""));

        (string Command, int Track)[] ofOwners =
            [("Collect", Premium), ("CollectDouble", Premium), ("CollectEndlessChest", Premium), ("CollectDouble", Free)];
        Assert.All(ofOwners, claim => Assert.Equal(Refused, Claim(claim)));
        // Succeeds before the purchase, which shows that the event already pays out when the
        // claims above are refused.
        Assert.Equal(0, Claim(("Collect", Free)));

        Assert.Equal(0, Send("Shop:SpecialOffer:Purchase", $$"""{"OfferId":{{Pass}},"PackId":{{Pass}}}"""));
        Assert.All(ofOwners.Where(claim => claim != ("CollectDouble", Premium)), claim => Assert.Equal(0, Claim(claim)));
    }

    [Fact]
    public void Only_a_lesson_that_is_still_to_be_learnt_brings_trains_home()
    {
        Assert.Equal(0, Send("Train:DispatchToDestination", """{"TrainId":1,"DestinationId":132}"""));
        int SpeedUp(string lesson) => Send("Tutorial:Train:SpeedUp", $$"""{"TrainId":1,"Group":"{{lesson}}"}""");

        Assert.All(["made up", "", "trainRepair"], lesson => Assert.Equal(Refused, SpeedUp(lesson)));
        Assert.Equal(0, SpeedUp("openingSaltmere"));
    }

    public void Dispose() => _server.Dispose();

    int Claim((string Command, int Track) claim) => Send($"Milestone:{claim.Command}", $$"""{"MilestoneId":{{claim.Track}}}""");

    /// <summary>
    /// A refused command uses up a batch number too, so the server gets 1, 2, 3 and so on without
    /// gaps.
    /// </summary>
    int Send(string command, string parameters) => WireClient.CodeOf(_client.PostBatch(++_batch, WireClient.Command(command, parameters)));
}

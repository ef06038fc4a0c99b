namespace Hollowmere.CoreTests.Backend;

/// <summary>An envelope names the type of its data, wherever the name stands.</summary>
public sealed class EnvelopeTests
{
    // A name that looks like a date is still a name.
    const string Name = "2026-05-01T12:00:00Z";
    const string Data = $$"""  "Data":{"PlayerName":"{{Name}}"}  """;
    const string Command = """  "Command":"Test:Rename"  """;

    public EnvelopeTests() => CommandDataConverter.Add("Test:Rename", typeof(CommandDataEnvelope<UpdateNameData>));

    [Theory]
    [InlineData($$"""{{{Command}}, "Id":"7", {{Data}}}""")]
    [InlineData($$"""{{{Data}}, "Id":"7", {{Command}}}""")]
    [InlineData($$"""{"Id":"7", {{Command}}, /* new */ "Extra":{"Data":[1]}, "CommandData":null, {{Data}}}""")]
    public void The_members_come_in_any_order(string envelope)
    {
        var read = Read($"[{envelope},null,{envelope}]");
        Assert.Null(read[1]);
        Assert.All([read[0]!, read[2]!], one =>
            Assert.Equal(("Test:Rename", "7", Name), (one.Command, one.Id, ((UpdateNameData)one.CommandData!).PlayerName)));
    }

    [Theory]
    [InlineData($$"""{"Command":"Test:Unknown", {{Data}}, "Id":"7"}""")]
    [InlineData($$"""{{{Data}}, "Id":"7"}""")]
    [InlineData($$"""{{{Command}}, "Data":null, "Id":"7"}""")]
    public void What_nobody_knows_is_an_envelope_without_data(string envelope)
    {
        var read = Assert.Single(Read($"[{envelope}]"))!;
        Assert.Equal(("7", null), (read.Id, read.CommandData));
    }

    [Theory]
    [InlineData($$"""[{{{Command}}""")]
    [InlineData($$"""[{{{Command}}, {{Data}}""")]
    [InlineData("[7]")]
    public void What_is_no_whole_envelope_is_an_error(string json) => Assert.ThrowsAny<JsonException>(() => Read(json));

    static CommandDataEnvelope?[] Read(string json) =>
        JsonConvert.DeserializeObject<CommandDataEnvelope?[]>(json, BackendFacade.JsonSerializerSettings)!;
}

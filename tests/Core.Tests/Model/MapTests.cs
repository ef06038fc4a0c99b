using Hollowmere.Models.Maps;
using Hollowmere.Models.Regions;

namespace Hollowmere.CoreTests.Model;

public sealed class MapTests
{
    [Fact]
    public void Spots_are_found_by_id_by_cell_and_by_their_connections()
    {
        var game = new TestGame();
        game.Receive("Map:New", new
        {
            Map = new MapSessionData
            {
                Id = "alder",
                Spots =
                [
                    new() { SpotId = 101, Position = new(2, 3), Connections = [102, 102, 12345] },
                    new() { SpotId = 102, Position = new(5, 1), IsResolved = true },
                    new() { SpotId = 103, Position = new(4, 7) },
                ],
            },
        });
        var map = game.Model.Get<MapModel>().Get("alder")!;

        Assert.Equal(new Int2(4, 7), map.Size);
        Assert.Equal(map[102], map[new Int2(5, 1)]);
        Assert.Null(map[new Int2(3, 3)]);
        Assert.Equal([map[102]!], map[101]!.OutputPins);
        Assert.True(map[102]!.HasInboundConnection(101));
        Assert.False(map[102]!.HasOutboundConnection(101));
        Assert.Equal([false, true, false], map.Spots.Values.Select(spot => spot.IsResolved));
    }

    [Theory]
    [InlineData("""{"Category":"quest","Data":{"JobLocationIds":[3]}}""", true)]
    [InlineData("""{"Category":"Quest","Data":{"JobLocationIds":[3]}}""", false)]
    [InlineData("""{"Category":"city","Data":{}}""", false)]
    [InlineData("""{"Category":null}""", false)]
    [InlineData("""{"Data":{}}""", false)]
    public void A_spots_content_is_read_by_its_category(string json, bool isQuest)
    {
        _ = new TestGame();
        var envelope = JsonConvert.DeserializeObject<SpotContentEnvelope>(json, BackendFacade.JsonSerializerSettings)!;
        Assert.Equal(isQuest ? [3] : null, (envelope.Content as QuestSpotContent)?.JobLocationIds);
    }
}

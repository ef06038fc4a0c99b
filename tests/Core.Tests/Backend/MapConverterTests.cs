using Hollowmere.Backend;

namespace Hollowmere.CoreTests.Backend;

public sealed class MapConverterTests
{
    enum Role { None, Member, Leader = 3 }

    [MappedData]
    sealed class Guild
    {
        [MappedValue("GuildId")] public string Id = "";
        public int Level { get; set; } = 1;
        public Role Role { get; set; }
        public DateTime? Founded { get; set; }
        public Member? Leader { get; set; }
        public List<Member>? Members { get; set; }
    }

    sealed class Member
    {
        [MappedValue] public string Name = "nobody";
        public int Secret = 7;
    }

    [Fact]
    public void A_record_is_filled_member_by_member()
    {
        var ann = new CloudFields { ["Name"] = "Ann", ["Secret"] = 1L };
        var guild = MapConverter.ConvertTo<Guild>(new CloudFields
        {
            ["GuildId"] = "g1", ["Id"] = "wrong", ["Level"] = "much", ["Role"] = 3L, ["Founded"] = "2026-05-01T12:00:00", ["Leader"] = ann,
            ["Members"] = new List<object?> { ann, new CloudFields() }, ["Unknown"] = true,
        })!;

        Assert.Equal(("g1", 1, Role.Leader), (guild.Id, guild.Level, guild.Role));
        Assert.Equal((TestServer.Start, DateTimeKind.Utc), (guild.Founded!.Value, guild.Founded.Value.Kind));
        Assert.Equal(("Ann", 7), (guild.Leader!.Name, guild.Leader.Secret));
        Assert.Equal(["Ann", "nobody"], guild.Members!.Select(member => member.Name));
    }

    [Fact]
    public void Nothing_is_only_what_may_be_nothing()
    {
        Assert.Null(MapConverter.ChangeType<string>(null));
        Assert.Null(MapConverter.ChangeType<int?>(null));
        Assert.Equal("Cannot cast null to System.Int32", Assert.Throws<InvalidCastException>(() => MapConverter.ChangeType<int>(null)).Message);
    }
}

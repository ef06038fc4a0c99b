/*
 * Checks how MapConverter turns loosely typed field maps into typed records and which members keep
 * their defaults. Small records declared here cover renamed members, unfit values and nested
 * lists, while JSON texts read into CloudFields cover records of the game. One test walks the
 * whole assembly by reflection, so a new record that holds an unmapped type is caught without a
 * test of its own.
 */
using Hollowmere.Models.Contracts;
using Hollowmere.Models.Jobs;

namespace Hollowmere.CoreTests.Backend;

public sealed class MapConverterTests
{
    /// <summary>
    /// The gap before 3 tells a conversion by value from one by position.
    /// </summary>
    enum Role { None, Member, Leader = 3 }

    [MappedData]
    sealed class Guild
    {
        /// <summary>
        /// Filled from the key GuildId; the key Id, which matches the member's own name, is
        /// ignored.
        /// </summary>
        [MappedValue("GuildId")] public string Id = "";
        public int Level { get; set; } = 1;
        /// <summary>
        /// The private setter does not keep the converter from filling it.
        /// </summary>
        public Role Role { get; private set; }
        public DateTime? Founded { get; set; }
        public Member? Leader { get; set; }
        public List<Member>? Members { get; set; }
    }

    sealed class Member
    {
        [MappedValue] public string Name = "nobody";
        /// <summary>
        /// Carries no attribute, so it stays 7 although the map offers 1.
        /// </summary>
        public int Secret = 7;
    }

    [Fact]
    public void A_record_is_filled_member_by_member()
    {
        var ann = new CloudFields { ["Name"] = "Ann", ["Secret"] = 1L };
        // Good and bad entries are mixed: "much" is no number, so Level keeps its 1, and the
        // unknown key is passed over, both without an exception.
        var guild = MapConverter.ConvertTo<Guild>(new CloudFields
        {
            ["GuildId"] = "g1", ["Id"] = "wrong", ["Level"] = "much", ["Role"] = 3L, ["Founded"] = "2026-05-01T12:00:00", ["Leader"] = ann,
            ["Members"] = new List<object?> { ann, new CloudFields() }, ["Unknown"] = true,
        })!;

        Assert.Equal(("g1", 1, Role.Leader), (guild.Id, guild.Level, guild.Role));
        // The text names no time zone and is read as UTC. Comparing two DateTime values ignores
        // their Kind, hence the separate check.
        Assert.Equal((TestServer.Start, DateTimeKind.Utc), (guild.Founded!.Value, guild.Founded.Value.Kind));
        Assert.Equal(("Ann", 7), (guild.Leader!.Name, guild.Leader.Secret));
        Assert.Equal(["Ann", "nobody"], guild.Members!.Select(member => member.Name));
    }

    [Fact]
    public void The_records_of_the_game_arrive_whole()
    {
        const string reward = """{"Items":[{"Id":8,"Value":2,"Amount":50}]}""";
        // The article is built from Value and Amount, 2 and 50; the Id of 8 does not become the
        // article's id.
        Assert.Equal(
            [new Article(2, 50)], Read<OfferWallClaimData>($$"""{"Id":"a","Reward":{{reward}} }""").Reward.Select(item => (Article)item));
        Assert.Equal(7, Read<ContractListUpdatedData>("""{"ContractList":{"ContractListId":7}}""").ContractList.ContractListId);

        // The times come in two forms, a plain text and an object with "$t", and land in members
        // with other names: FinishedAt in CompletedAt, CompletableFrom in CollectableFrom.
        var job = Read<JobSessionData>("""
            {"FinishedAt":"2026-05-01T12:00:00Z","CompletableFrom":{"$t":"2026-05-01T12:05:00Z"},"Requirements":[{"Type":"era","Value":2}]}
            """);
        Assert.Equal(
            (TestServer.Start, TestServer.Start.AddMinutes(5), "era=2"),
            (job.CompletedAt, job.CollectableFrom, $"{job.Requirements.Single()}"));

        static T Read<T>(string document) => MapConverter.ConvertTo<T>(JsonConvert.DeserializeObject<CloudFields>(document))!;
    }

    /// <summary>A record without the attribute would arrive empty, and without an error.</summary>
    [Fact]
    public void What_a_mapped_record_holds_is_mapped_too()
    {
        var core = typeof(MapConverter).Assembly;
        var held = core.GetTypes().Where(IsMapped).SelectMany(type => type.GetProperties()).Where(property => property.CanWrite)
            .SelectMany(property => property.PropertyType.GenericTypeArguments.Append(property.PropertyType));
        Assert.DoesNotContain(held, type => type.Assembly == core && !type.IsEnum && !IsMapped(type));

        static bool IsMapped(Type type) => type.IsDefined(typeof(MappedDataAttribute));
    }

    [Fact]
    public void Nothing_is_only_what_may_be_nothing()
    {
        Assert.Null(MapConverter.ChangeType<string>(null));
        Assert.Null(MapConverter.ChangeType<int?>(null));
        // A plain value type has no null, so the conversion throws and does not quietly give 0.
        Assert.Equal(
            "Cannot cast null to System.Int32", Assert.Throws<InvalidCastException>(() => MapConverter.ChangeType<int>(null)).Message);
    }
}

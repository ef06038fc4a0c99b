/*
 * Sends hand-written requests through WireClient and checks the code or status that comes back.
 * The fixture Three starts one server for the whole class and sets up a guild in which the leader
 * and the member have their places, while the outsider has none. Test data names players and the
 * guild by capital words such as LEADER or GUILD, which Fill turns into real ids just before
 * sending. Since the tests share this guild, one that changes a membership has to restore it, as
 * the test of the removed member does at its end.
 */
namespace Hollowmere.ServerTests;

/// <summary>Tests requests that no game would send, by the leader of a guild, a member and an outsider.</summary>
[TestClass(DisableParallelization = true)]
public sealed class GuildRightsTests(GuildRightsTests.Three players) : IClassFixture<GuildRightsTests.Three>
{
    /// <summary>
    /// Forbidden is compared with the code of a whole answer, NotAllowed with the status inside a
    /// single command's data.
    /// </summary>
    const int Forbidden = 40403, NotAllowed = EditGuildCommand.EditNotAllowed, English = 1, German = 2;

    /// <summary>
    /// Code 0 means that the request was answered. Cloud puts env/local/ before each path, so the
    /// last one climbs out of that folder to server/plans and must be refused.
    /// </summary>
    [Theory]
    [InlineData("member", "get", "players/LEADER", 0)]
    [InlineData("outsider", "get", "guilds/GUILD", 0)]
    [InlineData("outsider", "query", "guilds/GUILD/members", 0)]
    [InlineData("outsider", "get", "guilds/GUILD/invites/OUTSIDER", 0)]
    [InlineData("member", "query", "chatrooms/GUILD/messages", 0)]
    [InlineData("member", "query", "players/MEMBER/queue", 0)]
    [InlineData("member", "query", "players/LEADER/queue", Forbidden)]
    [InlineData("member", "query", "players", Forbidden)]
    [InlineData("outsider", "get", "guilds/GUILD/join_requests/MEMBER", Forbidden)]
    [InlineData("outsider", "query", "guilds/GUILD/invites", Forbidden)]
    [InlineData("outsider", "query", "guilds/GUILD/jobs", Forbidden)]
    [InlineData("outsider", "query", "chatrooms/GUILD/messages", Forbidden)]
    [InlineData("leader", "query", "../../server/plans", Forbidden)]
    public void A_player_reads_only_what_he_has_a_part_in(string who, string operation, string path, int code) =>
        Assert.Equal(code, WireClient.CodeOf(players.Cloud(who, operation, path)));

    /// <summary>
    /// The next test shows that a member may add a text to this chat, so the row with the other
    /// category is refused for its Category alone.
    /// </summary>
    [Theory]
    [InlineData("outsider", "add", "chatrooms/GUILD/messages", """{"Category":"text","Content":"Hello"}""")]
    [InlineData("member", "add", "chatrooms/GUILD/messages", """{"Category":"guild_reward_distribution","Content":"{}"}""")]
    [InlineData("member", "add", "guilds/GUILD/members", """{"Category":"text","Content":"Hello"}""")]
    [InlineData("member", "set", "players/LEADER", """{"LastActiveAt":1}""")]
    [InlineData("member", "set", "players/MEMBER", """{"LastActiveAt":1,"Level":60}""")]
    [InlineData("member", "set", "guilds/GUILD/members/MEMBER", """{"Role":3}""")]
    public void A_player_writes_nothing_but_his_words_and_his_visits(string who, string operation, string path, string fields) =>
        Assert.Equal(Forbidden, WireClient.CodeOf(players.Cloud(who, operation, path, fields)));

    [Fact]
    public void A_message_that_is_sent_again_because_its_answer_was_lost_stands_there_once()
    {
        string Say(string request)
        {
            // The client belongs to the fixture, so the header is removed again after the request;
            // otherwise the member's later requests would carry the same id.
            players["member"].Headers[WireClient.RequestId] = request;
            var added = players.Cloud("member", "add", "chatrooms/GUILD/messages", """{"Category":"text","Content":"Who needs coal?"}""");
            players["member"].Headers.Remove(WireClient.RequestId);
            return (string)added["Data"]!["Path"]!;
        }
        // An equal path means that the second request added no document. With a new id the same
        // words become a message of their own.
        Assert.Equal(Say("one"), Say("one"));
        Assert.NotEqual(Say("one"), Say("two"));
    }

    [Fact]
    public void Nobody_writes_in_another_name_or_signs_in_with_a_used_token()
    {
        // The answer's data holds the new message's path and is posted back unchanged to read the
        // message. The Author in it must be the sender, not the claimed LEADER.
        var added = players.Cloud("member", "add", "chatrooms/GUILD/messages", """{"Category":"text","Content":"Hi","Author":"LEADER"}""");
        var message = players["leader"].Post("cloud/get", added["Data"]!.ToString());
        Assert.Equal(players.Fill("MEMBER"), (string?)message["Data"]!["Fields"]!["Author"]);

        string token = players["member"].Send(HttpMethod.Get, "cloud/token", null)["Data"]!.ToString();
        // The order matters: the leader fails with the member's token without using it up, the
        // member then succeeds once, and his second attempt is refused.
        Assert.Equal([Forbidden, 0, Forbidden],
            new[] { "leader", "member", "member" }.Select(who => WireClient.CodeOf(players[who].Post("cloud/signin", token))));
    }

    /// <summary>
    /// Fill also replaces words inside a longer value, so GUILD/members/LEADER arrives as a path
    /// made of real ids. It must count as an unknown guild, just like a missing GuildId.
    /// </summary>
    [Theory]
    [InlineData("member", "Guild:Member:Kick", """{"GuildId":"GUILD","TargetId":"LEADER"}""", NotAllowed)]
    [InlineData("member", "Guild:Member:Promote", """{"GuildId":"GUILD","TargetId":"MEMBER","Role":2}""", NotAllowed)]
    [InlineData("leader", "Guild:Member:Promote", """{"GuildId":"GUILD","TargetId":"MEMBER","Role":3}""", NotAllowed)]
    [InlineData("leader", "Guild:Member:Demote", """{"GuildId":"GUILD","TargetId":"LEADER","Role":2}""", NotAllowed)]
    [InlineData("member", "Guild:Invite:Send", """{"GuildId":"GUILD","TargetId":"OUTSIDER"}""", NotAllowed)]
    [InlineData("member", "Guild:Disband", """{"GuildId":"GUILD"}""", NotAllowed)]
    [InlineData("member", "Guild:Join", """{"GuildId":"guild-1"}""", 20001)]
    [InlineData("outsider", "Guild:Invite:Accept", """{"GuildId":"GUILD"}""", 20301)]
    [InlineData("outsider", "Guild:Job:Complete", """{"GuildId":"GUILD","JobId":"any"}""", 20202)]
    [InlineData("outsider", "Guild:Join", """{"GuildId":"GUILD/members/LEADER"}""", EditGuildCommand.NotFound)]
    [InlineData("outsider", "Guild:Join", "{}", EditGuildCommand.NotFound)]
    public void A_wish_beyond_the_role_is_answered_with_a_status(string who, string command, string parameters, int status) =>
        Assert.Equal(status, (int)players.Wish(who, command, parameters)["Status"]!);

    [Theory]
    [InlineData("Three Lamps", English, true)]
    [InlineData("Three Lamps", German, false)]
    [InlineData("Beacon Point", German, true)]                           // this guild welcomes every language
    public void A_guild_is_found_by_who_speaks_its_language(string name, int language, bool isFound)
    {
        // The name and the language are set into JSON, which is then escaped to fit into the query
        // string. Three Lamps was founded with Language 1, so a search with 2 must miss it.
        string wanted = Uri.EscapeDataString($$"""{"Name":"{{name}}","Language":{{language}}}""");
        Assert.Equal(isFound, players["outsider"].Send(HttpMethod.Get, $"search/guild?q={wanted}", null)["Data"]!["Ids"]!.Any());
    }

    [Fact]
    public void A_gift_that_nobody_shared_is_refused() => Assert.Equal(40001,
        WireClient.CodeOf(players["outsider"].PostBatch(1, WireClient.Command("Guild:Reward:Claim", """{"Id":"mine","Category":5}"""))));

    [Fact]
    public void A_removed_member_hears_of_it_by_his_queue_or_his_next_start()
    {
        players.Wish("leader", "Guild:Member:Kick", """{"GuildId":"GUILD","TargetId":"MEMBER"}""");
        // Asks the server anew at each call, so the same expression shows the queue before and
        // after the record is read.
        JToken Queue() => players.Cloud("member", "query", "players/MEMBER/queue")["Data"]!["Documents"]!;

        // The queue has to be checked first: once the guild's record has been read, which already
        // lacks the guild, the entry is gone.
        Assert.Equal("Guild:Member:RemoveAfterKick", (string?)Assert.Single(Queue())["Fields"]!["Command"]);
        Assert.Null(players["member"].Record("guild")["GuildId"]);
        Assert.Empty(Queue());
        // Joining again also gives the other tests their member back.
        Assert.Equal(0, (int)players.Wish("member", "Guild:Join", """{"GuildId":"GUILD"}""")["Status"]!);
    }

    public sealed class Three : IDisposable
    {
        readonly InnerServer _server = new(null, "--many-players", $"--player={AppContext.BaseDirectory}/Players/veteran.json");
        readonly Dictionary<string, WireClient> _clients = [];
        readonly Dictionary<string, string> _names = [];

        public Three()
        {
            foreach (string who in new[] { "leader", "member", "outsider" })
            {
                // The count is taken before the client is added, so the devices are 0, 1 and 2.
                _clients[who] = new(_server, device: _clients.Count);
                _names[who.ToUpperInvariant()] = (string)this[who].Send(HttpMethod.Get, "cloud/token", null)["Data"]!["Uid"]!;
            }
            // GUILD can be filled in only from here on, so the member joins after this.
            _names["GUILD"] = (string)Wish("leader", "Guild:Create", """
                {"Name":"Three Lamps","Description":"One more than two.","Type":1,"Language":1,
                 "Emblem":{"ImageId":1,"BaseColorId":1,"StyleId":101,"StyleColorId":2}}
                """)["Guild"]!["Id"]!;
            Wish("member", "Guild:Join", """{"GuildId":"GUILD"}""");
        }

        internal WireClient this[string who] => _clients[who];

        /// <summary>
        /// Case matters: in guilds/GUILD/members/MEMBER the lower-case members stays, while GUILD
        /// and MEMBER become ids.
        /// </summary>
        public string Fill(string text) => _names.Aggregate(text, (filled, name) => filled.Replace(name.Key, name.Value));

        /// <summary>
        /// The fields are inserted as raw JSON, so a caller passes a whole object; without one,
        /// Fields is null.
        /// </summary>
        public JObject Cloud(string who, string operation, string path, string fields = "null") =>
            this[who].Post($"cloud/{operation}", Fill($$"""{"Path":"env/local/{{path}}","Fields":{{fields}}}"""));

        /// <summary>Sends a command and returns the data of its answer.</summary>
        public JToken Wish(string who, string command, string parameters)
        {
            var answer = this[who].Post("commands/single", WireClient.Command(command, Fill(parameters)));
            // An answer may hold other commands too; it fails unless exactly one has the name that
            // was sent.
            return answer["Data"]!["Commands"]!.Single(sent => (string?)sent["Command"] == command)["Data"]!;
        }

        public void Dispose() => _server.Dispose();
    }
}

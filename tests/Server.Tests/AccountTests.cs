using Hollowmere.Models.Questionnaires;
using Hollowmere.Models.Reminders;

namespace Hollowmere.ServerTests;

public sealed class AccountTests
{
    const int BeingDeleted = 13, RestoredSave = 40003, Mood = 22001;

    [Fact]
    public void A_company_that_was_given_up_can_be_kept_for_two_weeks_and_is_gone_then()
    {
        using var server = new InnerServer(null, "--test-clock", "--dev");
        var wire = new WireClient(server);
        int start = wire.Gold();
        wire.PostBatch(1, WireClient.Command("Warehouse:AddArticle", """{"ArticleId":3,"Amount":7}"""));

        Ask(wire, "Game:DeleteAccount");
        Assert.Equal(BeingDeleted, StartAfter(days: 13));
        Ask(wire, "Game:KeepAccount");
        Assert.Equal(0, StartAfter(days: 2));

        Ask(wire, "Game:DeleteAccount");
        Assert.Equal(BeingDeleted, StartAfter(days: 20));                // the two weeks are over, but the machine's clock may be wrong
        Ask(wire, "Game:KeepAccount");
        Assert.Equal(0, StartAfter(days: 2));
        Assert.Equal(start + 7, wire.Gold());

        Ask(wire, "Game:DeleteAccount");
        Assert.Equal(BeingDeleted, StartAfter(days: 15));
        server.KillAndStart();
        server.KillAndStart(() => File.Delete(Path.Combine(server.DataFolder, "server/save.sqlite")));
        Assert.Equal(RestoredSave, WireClient.CodeOf(wire.Login()));
        // Asked again: the player may have kept the account after this copy of the save was made.
        Assert.Equal(BeingDeleted, StartAfter(days: 0));
        var anew = new WireClient(server);
        Assert.Equal(start, anew.Gold());
        Assert.Empty(server.Query($"SELECT name FROM model WHERE player = {wire.Headers["ZVRA-Player-Id"]}"));
        Assert.NotEqual(0, WireClient.CodeOf(wire.PostBatch(1)));

        int StartAfter(int days)
        {
            TestClient.MoveClock(server, TimeSpan.FromDays(days));
            wire.Headers["ZVRA-Game-Access-Token"] = (string)wire.Login()["Data"]!["GameAccessToken"]!;
            return WireClient.CodeOf(wire.Post("start_game", ""));
        }
    }

    [Fact]
    public void A_code_pays_once_and_guessing_is_slowed_down()
    {
        using var server = new InnerServer(null, "--test-clock");
        using var client = new TestClient();
        client.Start(server);

        for (int i = 0; i < 5; i++) Assert.False(client.Ask(new RedeemGiftCodeInput($"guess {i}")));
        Assert.False(client.Ask(new RedeemGiftCodeInput("ALLABOARD")));
        client.Wait(TimeSpan.FromSeconds(40));
        Assert.False(client.Ask(new RedeemReengagementCodeInput("lanternnight")));
        client.Wait(TimeSpan.FromSeconds(40));                                                // asking too early does not prolong the wait
        Assert.True(client.Ask(new RedeemGiftCodeInput(" allAboard ")));
        Assert.False(client.Ask(new RedeemGiftCodeInput("ALLABOARD")));
        Assert.True(client.Ask(new RedeemReengagementCodeInput("lanternnight")));            // the code of a link
        client.Sync();

        Assert.Equal([(5, "lanternnight"), (22001, "ALLABOARD")],
            client.Model.Get<GiftModel>().Export().Gifts.Select(gift => (gift.Type, gift.Id))
                .Where(gift => gift.Type is 5 or 22001).Order());
        Exports.Agree(client, server);
    }

    [Fact]
    public void A_name_is_something_that_can_be_seen()
    {
        using var server = new InnerServer(null, "--test-clock");
        using var client = new TestClient();
        client.Start(server);
        Assert.All(
            ["\u200B\u200B\u200B\u200B\u200B", "\u3164\u3164\u3164\u3164\u3164", "     "],
            name => Assert.False(client.Ask(new PlayerChangeNameInput(name))));
        Assert.True(client.Ask(new PlayerChangeNameInput("Østbahn")));
    }

    [Fact]
    public void A_vote_is_counted_and_rewarded_and_one_that_was_not_offered_is_refused()
    {
        using var server = new InnerServer(null, "--test-clock");
        int Count() => int.Parse(server.Query($"SELECT json ->> 'VoteCount' FROM document WHERE path LIKE '%/{Mood}/%/2'").Single());
        var cheat = new WireClient(server);
        int before = Count();
        cheat.PostBatch(1, WireClient.Command(
            "Questionnaire:Vote", """{"DefinitionId":22001,"Answers":[{"QuestionId":22001,"Key":2},{"QuestionId":22001,"Key":2}]}"""));
        Assert.Equal(before, Count());

        using var client = new TestClient();
        client.Start(server);
        client.Do(new VoteInput(Mood, [new(Mood, 2)]));
        client.Sync();

        Assert.Equal(before + 1, Count());
        Assert.Single(client.Model.Get<GiftModel>().Export().Gifts, gift => gift.Id == $"vote {Mood}");
        Assert.False(client.Try(new VoteInput(Mood, [new(Mood, 1)])));
    }

    [Fact]
    public void A_reminder_that_was_put_off_comes_again()
    {
        using var server = new InnerServer(null, "--test-clock");
        using var client = new TestClient();
        client.Start(server);
        client.Do(new PostponeReminderInput(new ReminderId(ReminderCategory.OrvelId)));
        client.Sync();
        Assert.True(client.Model.Get<ReminderModel>().GetTime(new(ReminderCategory.OrvelId)) > client.ServerTime.AddDays(1));
    }

    static void Ask(WireClient wire, string command)
    {
        Assert.Equal(0, WireClient.CodeOf(wire.Post("commands/single", WireClient.Command(command, "{}"))));
    }
}

/*
 * Plays through popups as a player would, by taps and typed text, and checks what they show and
 * leave behind: signing in to an account, invitations, questions, reminders and stories. A script
 * given to Play runs in order, and its "see", "until" and "gone" steps tie the next tap to what is
 * on the screen. For the sign-in, a test server answers the account requests, with Restore
 * choosing the reply, and passes the rest on to the real server. The plan of notifications is
 * checked directly, without a popup.
 */
using Corvane.Common.OrvelId;
using Definitions;
using Hollowmere.CoreTests.Backend;
using Hollowmere.Models.Reminders;
using Hollowmere.Services;

namespace Hollowmere.GameTests;

public sealed class AccountTests
{
    const string Address = "ida@example.org";

    /// <summary>A PNG of one pixel.</summary>
    const string Picture = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAAAAAA6fptVAAAACklEQVR4nGNoAAAAggCBd81ytgAAAABJRU5ErkJggg==";

    /// <summary>The real server knows no accounts across games, so a small test server in front of it answers those requests.</summary>
    [Fact]
    public void A_player_signs_in_with_the_mailed_code_and_chooses_between_two_companies()
    {
        // Filled in below, after the test server exists: the game needs that server for its
        // connection, and the server needs the address behind it. The handler captures the
        // variables, not their values, so it sees what is assigned later.
        Task<Uri>? real = null;
        var decisions = new List<string?>();
        Profile? profile = null;
        // Requests that match no case go on to the real server, and its raw answer is written
        // back. The profile is read for restore and decision requests, which follow the start of
        // the game, when it has been set.
        using var line = new TestServer(async request =>
        {
            if (request.Path.EndsWith("account/restore"))
                await request.Ok(Restore(request.Read<RestoreRequestData>().RestoreWith!, profile!));
            else if (request.Path.EndsWith("account/decision"))
            {
                var decision = request.Read<RestoreActionRequestData>();
                decisions.Add(decision.Action);
                var linked = new
                {
                    profile!.PlayerId, Email = Address,
                    OrvelIdProfile = new { Username = "Ida", AvatarData = new AvatarData("fox", "sky") },
                };
                // Returns the token that came with the decision, so the client keeps the one it
                // chose.
                await request.Ok(
                    new { Success = true, Data = new { RememberMeToken = decision.CurrentRememberMeToken, Profile = linked } });
            }
            else if (request.Path.EndsWith("account/config"))
            {
                // The list holds an image without an address and two colors named "sky", the first
                // without a value. The checks at the end expect the fox and blue, so neither
                // incomplete entry may get in the way. The address of the fox is built from the
                // Host header and so leads back to this server.
                await request.Ok(new OrvelIdConfig
                {
                    avatar = new()
                    {
                        images = [new() { name = "owl" }, new() { name = "fox", url = $"http://{request.Headers["Host"]}/fox.png" }],
                        colors = [new() { name = "sky", value = "" }, new() { name = "sky", value = "0000FF" }],
                    },
                });
            }
            else if (request.Path == "/fox.png") await request.Send(Convert.FromBase64String(Picture));
            else await request.Connection.WriteAsync(await request.Ask(await real!));
        });
        using var game = new RunningGame();
        real = game.Through(line);
        game.Start();
        var login = game.Application.Backend.Login;
        profile = login.Profile;

        game.Context.Popups.Open(new OrvelIdParameters());
        // The address is typed in two parts: "ida@" alone must bring up the message, and
        // "example.org" then completes it to the value that Restore accepts.
        game.Play("tap \"Next\"", $"tap \"{"GUI1543".Translate()}\"", "type ida@", $"see {"ORID084".Translate()}");
        game.Play("type example.org", "tap LoginTab/ContinueButton", "until ConfirmationTab");
        // Any code but 424242 gets the error reply, and the player must stay signed out.
        game.Play("type 111111", "tap ConfirmationTab/ConfirmButton", $"see {"ORID038".Translate()}");
        Assert.False(login.HasOrvelId());

        // Control+A selects the wrong code, so that typing replaces it instead of adding to it.
        // The 37 is the level of the other company in the conflict reply.
        game.Play("tap AuthCodeInput", "key Control+A", "type 424242", "tap ConfirmationTab/ConfirmButton", "see 37");
        game.Play("tap SelectButton", "tap KeepAccountButton", "tap RestoreConfirmationPopup/ConfirmButton");
        game.Play($"see {"orvel.welcome".Translate()}");
        Assert.Equal([RestoreAction.Replace], decisions);
        Assert.True(login.HasOrvelId());
        game.Play("tap \"OK\"", $"see {"orvel.nothing".Translate()}", "tap ProfilePill", $"see {Address}");
        var avatar = RunningGame.Find<AvatarView>()!.Get<Image>()!;
        // The downloaded picture measures one by one, so this size shows that it has arrived.
        game.Until(() => avatar.Sprite!.Size == Vector2.One);
        Assert.Equal(Color.Blue, RunningGame.Find<CharacterColorView>()!.Get<Image>()!.Color);
        game.Play("tap FaqButton", "until FAQuestionBehaviour", "tap \"Back\"", $"see {Address}");
    }

    [Fact]
    public void An_invitation_ends_with_the_account_that_it_leads_to()
    {
        using var game = new RunningGame();
        game.Start();
        game.Context.Popups.Open(new WebVersionPopupParameters());
        // Closing the account popup must also close the invitation that opened it, even though
        // nobody signed in.
        game.Play("tap WebVersionPopup/OrvelIdButton", "tap OrvelIdPopup/Close", "gone OrvelIdPopup", "gone WebVersionPopup");

        game.Context.Popups.Open(new ReminderPopupParameters(new(ReminderCategory.WebVersion)));
        game.Play("tap WebVersionReminderView/OrvelIdButton", "tap OrvelIdPopup/Close", "gone OrvelIdPopup", "gone ReminderPopup");
    }

    [Fact]
    public void The_player_is_asked_and_reminded_with_consideration()
    {
        using var game = new RunningGame();
        game.Start();

        int completed = 0;
        var questions = new DemographicQuestionnaireParameters(900, new Reward(new Article(Articles.Gems, 12)), () => completed++);
        game.Context.Popups.Open(questions);
        // Leaving at the consent page does not count as an answer. The same parameters are opened
        // again, so completed must still be 0 when the questions go on.
        game.Play("tap ProcessingConditionsBehaviour/CloseButton", "gone DemographicQuestionnairePopup");
        game.Context.Popups.Open(questions);
        game.Play("tap \"I agree\"", "see 12", "tap Female", "tap GameSourceSelectionBehaviour/Friend",
            "tap GameSourceSelectionBehaviour/ContinueButton", "tap AgeSelectionBehaviour/ConfirmButton");
        // The confirm button was tapped before any age was typed, and this must not finish the
        // questionnaire.
        Assert.Equal(0, completed);
        // The 4 has to outlast the visit to the conditions. With 2 and 7 typed after it the field
        // shows 42, so the third digit is dropped.
        game.Play("tap Key4", "tap ProcessingConditionsButton", "key Escape", "gone ProcessingConditionsBehaviour");
        game.Play(
            "tap Key2", "tap Key7", "see 42", "tap AgeSelectionBehaviour/ConfirmButton", "gone DemographicQuestionnairePopup");
        Assert.Equal(1, completed);

        const int FreeBox = 100, IdleTrains = 300, OneProduct = 800, Missed = 1100;
        var evening = new DateTime(2026, 12, 26, 20, 0, 0);
        // Gives the times that the plan chooses for the candidates, seen from eight in the
        // evening.
        List<DateTime> Plan(int category, params NotificationEntry[] candidates) =>
            new NotificationPlan(game.Context.Definitions, category, evening).Choose(candidates).ConvertAll(static one => one.FireAt);
        // Of two candidates, at 21:00 and 22:00, just the second is chosen, so being earlier does
        // not decide.
        Assert.Equal([evening.AddHours(2)], Plan(1, new(Missed, evening.AddHours(1)), new(FreeBox, evening.AddHours(2))));
        // A reminder due at this very moment is moved to 20:10.
        Assert.Equal([evening.AddMinutes(10)], Plan(1, new NotificationEntry(IdleTrains, evening)));
        // Due at 2:00 in the night, it is put off until 8:00 in the morning.
        Assert.Equal([evening.AddHours(12)], Plan(1, new NotificationEntry(IdleTrains, evening.AddHours(6))));
        Assert.Empty(Plan(1, new NotificationEntry(OneProduct, evening)));
        Assert.Empty(Plan(0, new NotificationEntry(FreeBox, evening)));
    }

    [Fact]
    public void Stories_go_on_at_each_click_and_end_by_themselves()
    {
        using var game = new RunningGame();
        game.Start();
        var popups = game.Context.Popups;
        var (then, now) = ($"see {"intro.then".Translate()}", $"see {"intro.now".Translate()}");

        popups.Open(new IntroParameters("ValleyIntro"));
        game.Play(then, "tap Anywhere", now);
        // The end of the intro opens this popup by itself. It has to be closed before the next
        // story, or the wait for an empty screen would not end.
        game.Until(static () => RunningGame.Find<TrainRoulettePopup>() != null);                       // the player's first train
        popups.Close<TrainRoulettePopup>();
        game.Until(popups.IsEmpty);
        popups.Open(new InteractiveVideoParameters("ValleyVideo"));
        // The first text must still be there after four seconds: the video goes on at a tap, not
        // with time.
        game.Play(then, "wait 4", then, "tap NextButton", now, "tap NextButton", "gone InteractiveVideoPopup");

        bool isTold = false;
        int speaker = game.Context.Definitions.Get<ContractorDefinition>()!.First().Id;
        popups.Open(new StoryParameters(["intro.then", "intro.now"], speaker, Position.BottomLeft, () => isTold = true));
        game.Play(then, "wait 3", "tap BackgroundButton", now, "wait 3", "tap BackgroundButton", "gone StoryPopup");
        Assert.True(isTold);
    }

    /// <summary>
    /// Chooses the reply by the credentials. Without any, the request carries just the address, and
    /// success depends on whether it is the known one. The code 424242 gives a conflict between the
    /// current player at level 1 and another at level 37, which makes the game ask which to keep.
    /// Anything else is refused as a wrong code.
    /// </summary>
    static object Restore(LoginRequestData with, Profile profile) => with.Credentials switch
    {
        null => new { Success = with.Identity == Address, Data = new { } },
        "424242" => new
        {
            Success = true,
            Data = new
            {
                Result = RestoreResult.Conflict,
                CurrentPlayer = new { Profile = profile, GameData = new { Level = 1 } },
                RestoredPlayer =
                    new { RememberMeToken = "other", Profile = new Profile { PlayerId = "99" }, GameData = new { Level = 37 } },
            },
        },
        _ => (object)new { Success = false, Error = new { Code = 17, Message = "Wrong code" } },
    };
}

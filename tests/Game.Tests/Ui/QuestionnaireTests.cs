namespace Hollowmere.GameTests;

public sealed class QuestionnaireTests
{
    const string Demographic = """
        <Scene><Canvas><DemographicQnBehaviour>
          <Button id="ProcessingConditionsButton" /><Image id="RewardIcon" /><Text id="RewardText" />
          <ProcessingConditionsBehaviour id="Conditions" isInitial="true" goToNext="GenderSelection">
            <Button id="ConfirmButton" /><Button id="TermsOfServiceButton" /><Button id="PrivacyPolicyButton" /><Button id="CloseButton" /><Button id="BackgroundButton" />
          </ProcessingConditionsBehaviour>
          <GenderSelectionBehaviour id="Gender" goToNext="AgeSelection" femaleOptionButton="#Female" maleOptionButton="#Male" notListedOptionButton="#Other"
              with="ThreeOptionsSwitchObjectsStyleStrategy" styleStrategy="#." selectedOptionOneObject="#FemaleMark" selectedOptionTwoObject="#MaleMark" selectedOptionThreeObject="#OtherMark">
            <Button id="Female"><Object id="FemaleMark" /></Button>
            <Button id="Male"><Object id="MaleMark" /></Button>
            <Button id="Other"><Object id="OtherMark" /></Button>
          </GenderSelectionBehaviour>
          <AgeSelectionBehaviour id="Age" goToPrevious="GenderSelection" keyNumButtons="#K0 #K1 #K2 #K3">
            <Text id="SelectedAgeText" /><Button id="BackButton" /><Button id="TermsOfServiceButton" /><Button id="PrivacyPolicyButton" />
            <Button id="KeyClearButton" /><Button id="ConfirmButton" with="TextButtonComponent"><Text id="Text" /></Button>
            <Button id="K0" with="TextButtonComponent"><Text id="Text" /></Button><Button id="K1" with="TextButtonComponent"><Text id="Text" /></Button>
            <Button id="K2" with="TextButtonComponent"><Text id="Text" /></Button><Button id="K3" with="TextButtonComponent"><Text id="Text" /></Button>
          </AgeSelectionBehaviour>
        </DemographicQnBehaviour></Canvas></Scene>
        """;

    const string Deletion = """
        <Scene><Canvas><DeleteAccountQnBehaviour>
          <DeleteInfoBehaviour id="Info" isInitial="true"><Button id="BackButton" /><Button id="PrivacyPolicyLinkButton" /><Button id="ContinueButton" /></DeleteInfoBehaviour>
          <WhyDeleteOptionsBehaviour id="Why"><toggleGroupUIManager toggleButtons="#Slow #Boring" />
            <Button id="Slow" with="ToggleUIController" /><Button id="Boring" with="ToggleUIController" /><Button id="BackButton" /><Button id="ContinueButton" />
          </WhyDeleteOptionsBehaviour>
          <DeleteConfirmationBehaviour id="Last"><Button id="BackButton" /><Button id="ContinueButton" /></DeleteConfirmationBehaviour>
          <CountdownDeleteBehaviour id="Days"><Text id="RemainingDaysText" /><Text id="ComfortText" /><Button id="KeepAccountButton" /><Button id="RestartGameButton" /></CountdownDeleteBehaviour>
        </DeleteAccountQnBehaviour></Canvas></Scene>
        """;

    [Fact]
    public void A_vote_is_read_with_the_content_of_each_page()
    {
        var pages = VotingData.Read("""
            {"StartId": 1, "Pages": [
              {"Id": 1, "NextId": 2, "Category": "options",
                "Content": {"Category": "options", "Data": {"QuestionId": 7, "Options": [{"Key": 3, "Value": "gem"}]}}},
              {"Id": 2, "Content": {"Data": {"LinkUrl": "https://example.org"}, "Category": "description"}},
              {"Id": 3, "Content": {"Category": "unknown", "Data": {}}}]}
            """).Pages;
        var options = Assert.IsType<VotingOptionsContent>(pages[0].Content);
        Assert.Equal((7, "gem"), (options.QuestionId, options.Options.Single().Value));
        Assert.Equal("https://example.org", Assert.IsType<VotingMediaContent>(pages[1].Content).LinkUrl);
        Assert.Null(pages[2].Content);
    }

    [Fact]
    public void Who_agrees_is_asked_page_by_page_and_can_go_back()
    {
        using var content = Page(Demographic);
        using var texts = new Localization(null, setActiveInstance: true);
        int finished = 0, closed = 0;
        var answers = new DemographicQnParameters
        {
            RewardAmount = 5, ConfirmFinishCallback = () => finished++, ClosePopupCallback = () => closed++,
        };
        RunningGame.Find<DemographicQnBehaviour>()!.Init(answers);
        Click(
            "Conditions/CloseButton", "Conditions/ConfirmButton", "Gender/Female", "Age/BackButton",
            "Gender/Male", "Age/BackButton", "Gender/Male");
        Assert.Equal((1, GenderType.male), (closed, answers.OutputSelectedGender));
        Assert.Equal((false, true), (Find("Gender/Female/FemaleMark").Active, Find("Gender/Male/MaleMark").Active));
        Click("Age/K0", "Age/K3");
        Assert.Equal("_3", Find("Age/SelectedAgeText").Get<Text>()!.Value);
        content.Game.Device.Hands = static input => input.Text = "x21";
        Loop.Frame(0);
        Assert.Equal((32, 0), (answers.OutputSelectedAge, finished));
        Click("ProcessingConditionsButton");
        Assert.Equal((true, true, false), (Find("Conditions").Active, Find("Age").Active, Find("Conditions/ConfirmButton").Active));
        Click("Conditions/BackgroundButton", "Age/ConfirmButton");
        Assert.Equal((1, 1), (finished, closed));
    }

    [Fact]
    public void An_account_goes_with_a_reason_and_can_be_kept_until_its_day_comes()
    {
        using var content = Page(Deletion);
        var view = RunningGame.Find<DeleteAccountQnBehaviour>()!;
        int deleted = 0;
        var answers = new DeleteAccountQnParameters { DeleteConfirmationCallback = () => deleted++ };
        view.Init(answers);
        Click("Info/ContinueButton");
        Assert.False(Find("Why/ContinueButton").Active);
        Click("Why/Boring", "Why/ContinueButton", "Last/ContinueButton");
        Assert.Equal((2, 1), (answers.OutputWhyDeleteOption, deleted));

        foreach (var (days, text) in ((double, string)[])[(2.2, "3 days"), (0.5, "1 day"), (-1, "0 days")])
        {
            view.Init(new() { ValidUntil = Clock.Utc.AddDays(days), LocalizationTextDay = "{0} day", LocalizationTextDays = "{0} days" });
            Assert.Equal(text, Find("Days/RemainingDaysText").Get<Text>()!.Value);
            Assert.Equal((days > 0, days <= 0), (Find("Days/KeepAccountButton").Active, Find("Days/RestartGameButton").Active));
        }
        view.Init(new() { ValidUntil = Clock.Utc.AddDays(-6), LocalizationTextLastChance = "now or never" });
        Assert.Equal(("now or never", true), (Find("Days/RemainingDaysText").Get<Text>()!.Value, Find("Days/KeepAccountButton").Active));
    }

    static ContentFolder Page(string page)
    {
        var content = new ContentFolder(
            ("scenes/Page.xml", page), LocalizationTests.Config("TextTableLoader"), ("text/en.csv", "key,text\nGUI016,OK"));
        Scenes.Load("Page");
        Loop.Frame(0);
        Assert.Empty(content.Problems);
        return content;
    }

    static void Click(params string[] buttons)
    {
        foreach (string way in buttons) Find(way).Get<Button>()!.Click();
    }

    static SceneObject Find(string way)
    {
        var at = Scenes.Active.Roots[0].Transform[0];
        foreach (string name in way.Split('/')) at = Enumerable.Range(0, at.Count).Select(i => at[i]).Single(child => child.Name == name);
        return at.Object;
    }
}

namespace Hollowmere.Presentation;

/// <summary>Creates a sample vote with a page of each kind, so that the popup can be tried even if the tables contain no vote.</summary>
public static class Faker
{
    const string Explanation = "Here is a supporting text for people who can’t watch video or don’t want to. We can have more than one line "
        + "of this explanation text.";

    public static VotingData Create() => new()
    {
        Id = 1,
        StartId = 1,
        Pages =
        [
            new()
            {
                Id = 1, NextId = 2, Category = PageCategory.Description, Content = new VotingMediaContent { LinkUrl = "https://example.com" },
                HeaderText = "Watcht eh video to learn more!", DescriptionText = Explanation, ActionText = "Next",
            },
            new()
            {
                Id = 2, NextId = 3, Category = PageCategory.Options,
                Content = new VotingOptionsContent { QuestionId = 1, Options = CreateOptions() },
                HeaderText = "Pick a building you like the most", DescriptionText = Explanation, ActionText = "Next",
            },
            new()
            {
                Id = 3, Category = PageCategory.Results, Content = new VotingResultsContent { QuestionId = 1, Options = CreateOptions() },
                HeaderText = "Thank you for the vote!",
                DescriptionText = "After completing all the steps you can claim your reward. If you leave us in the middle of a "
                    + "questionnaire, no reward for you.",
                ActionText = "Claim Rewards",
            },
        ],
    };

    static VotingOption[] CreateOptions() =>
    [
        new() { Key = 1, Value = "coin", Votes = 100 },
        new() { Key = 2, Value = "gem" },
        new() { Key = 3, Value = "question/town-hall", Votes = 140 },
        new() { Key = 4, Value = "train/wren", Votes = 200 },
    ];
}

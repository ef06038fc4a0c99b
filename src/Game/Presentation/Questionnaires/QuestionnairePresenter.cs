namespace Hollowmere.Presentation;

/// <summary>Puts votes together from their tables.</summary>
public sealed class QuestionnairePresenter : ManagerBase
{
    /// <summary>Returns a vote, or null if the tables have none with this id.</summary>
    public VotingData? Get(int questionnaireId) => Context.Definitions.Find<QuestionnaireDefinition>(questionnaireId) is { } definition
        ? new() { Id = questionnaireId, Pages = CreatePages(definition) }
        : null;

    static VotingPage[] CreatePages(QuestionnaireDefinition definition)
    {
        var rows = definition.Pages;
        var pages = rows.Select((row, i) => CreatePage(row, i + 1 < rows.Count ? rows[i + 1].Id : -1)).ToArray();
        if (pages.Length > 0) pages[^1].ActionText = "GLD195".Translate();
        return pages;
    }

    static VotingPage CreatePage(QuestionnairePageDefinition row, int nextId) => new()
    {
        Id = row.Id,
        NextId = nextId,
        Category = row.Category,
        Content = CreatePageContent(row),
        HeaderText = row.HeaderLocaKey.Translate(),
        DescriptionText = row.DescriptionLocaKey.Translate(),
        ActionText = "GUI106".Translate(),
    };

    static PageContent? CreatePageContent(QuestionnairePageDefinition row) => row.Category switch
    {
        PageCategory.Description => new VotingMediaContent { Thumbnail = row.SpriteId, LinkUrl = row.LinkUrl },
        PageCategory.Options => new VotingOptionsContent { QuestionId = row.QuestionId, Options = CreateOptions(row) },
        PageCategory.Results => new VotingResultsContent { QuestionId = row.QuestionId, Options = CreateOptions(row) },
        _ => null,
    };

    static VotingOption[] CreateOptions(QuestionnairePageDefinition row) =>
    [
        .. row.Options.Select(static option => new VotingOption
        {
            Key = option.OptionKey, Value = option.PreviewSpriteId, Name = $"vote.{option.Id}.{option.OptionKey}".Translate(),
        }),
    ];
}

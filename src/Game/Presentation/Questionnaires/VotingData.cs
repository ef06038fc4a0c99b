using Newtonsoft.Json;

namespace Hollowmere.Presentation;

/// <summary>A vote in the player's language. Each of its pages names the next one.</summary>
public sealed class VotingData
{
    public int Id { get; set; }

    /// <summary>The page to begin with if none is shown.</summary>
    public int StartId { get; set; }
    public VotingPage[] Pages { get; set; } = [];

    /// <summary>Reads a vote from JSON.</summary>
    public static VotingData Read(string json)
    {
        PageContentConverter.RegisterContent(typeof(PageContent).Assembly);
        return JsonConvert.DeserializeObject<VotingData>(json, BackendFacade.JsonSerializerSettings) ?? new();
    }
}

public sealed class VotingPage
{
    public int Id { get; set; }

    /// <summary>The id of the next page; 0 or less for the last one.</summary>
    public int NextId { get; set; }

    /// <summary>One of <see cref="PageCategory"/>.</summary>
    public string Category { get; set; } = "";

    [JsonIgnore]
    public PageContent? Content { get; set; }

    /// <summary>The content in a file, where it names its category.</summary>
    [JsonProperty(nameof(Content))]
    public PageContentEnvelope? Envelope { set => Content = value?.Content; }

    public string? HeaderText { get; set; }
    public string? DescriptionText { get; set; }

    /// <summary>The caption of the button that leads on.</summary>
    public string? ActionText { get; set; }
}

/// <summary>The content that a page shows below its description.</summary>
public abstract class PageContent;

[PageContent(PageCategory.Description)]
public sealed class VotingMediaContent : PageContent
{
    public string? Thumbnail { get; set; }

    /// <summary>The web page that a click on the picture opens.</summary>
    public string? LinkUrl { get; set; }
}

[PageContent(PageCategory.Options)]
public sealed class VotingOptionsContent : PageContent
{
    public int QuestionId { get; set; }
    public VotingOption[] Options { get; set; } = [];
}

[PageContent(PageCategory.Results)]
public sealed class VotingResultsContent : PageContent
{
    public int QuestionId { get; set; }
    public VotingOption[] Options { get; set; } = [];
}

public sealed class VotingOption
{
    public int Key { get; set; }

    /// <summary>The picture.</summary>
    public string Value { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>How many players have chosen this option, once that is known.</summary>
    public int Votes { get; set; }
}

/// <summary>An option that the player has chosen.</summary>
public readonly record struct VotingAnswer(int QuestionId, int Key);

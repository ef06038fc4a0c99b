namespace Hollowmere.Models.MessageBoard;

public sealed class MessageBoardSessionData
{
    public List<BoardMessage> Messages { get; set; } = [];
}

public static class BoardMessageCategory
{
    public const string Generic = "generic";

    /// <summary>A message whose body shows the remaining time.</summary>
    public const string Countdown = "countdown";

    public const string DemographicQuestionnaire = "demographic_questionnaire";
}

/// <summary>A message from the operators to the player, shown from AvailableFrom to AvailableTo.</summary>
[MappedData]
public sealed class BoardMessage
{
    public string Id { get; set; } = "";
    public string MessageType { get; set; } = "";
    public DateTime AvailableFrom { get; set; }
    public DateTime AvailableTo { get; set; }
    public Reward Reward { get; set; }
    public bool Claimed { get; set; }
    public bool Read { get; set; }

    /// <summary>Whether Subject, Title and Body are text keys, not texts.</summary>
    public bool Localized { get; set; }

    public string? Subject { get; set; }
    public string? Title { get; set; }
    public string? Body { get; set; }
    public string? HeaderAssetName { get; set; }
    public DateTime CreatedAt { get; set; }

    /// <summary>0 for none.</summary>
    public int QuestionnaireId { get; set; }

    public string? MediaThumbnail { get; set; }
    public string? MediaUrl { get; set; }
    public string? WebsiteUrl { get; set; }
    public string? WebsiteButtonTitle { get; set; }

    public BoardMessage Clone() => (BoardMessage)MemberwiseClone();
    internal bool IsShown(DateTime time) => AvailableFrom < time && time < AvailableTo;
}

namespace Hollowmere.Models.MessageBoard;

public sealed class MessageBoardSessionData
{
    public List<BoardMessage> Messages { get; set; } = [];
}

public static class BoardMessageCategory
{
    public const string Generic = "generic";

    /// <summary>Its body takes the time that is left.</summary>
    public const string Countdown = "countdown";

    public const string DemographicQuestionnaire = "demographic_questionnaire";
}

/// <summary>A message of the operators to the player, shown between its two moments.</summary>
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

    /// <summary>Whether the next three are keys of texts, not texts.</summary>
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

    /// <summary>It is unread, or its gift has not been taken.</summary>
    public bool IsWaiting() => !Read || !Claimed && QuestionnaireId == 0 && !Reward.IsEmpty();
}

namespace Hollowmere.Ui;

/// <summary>Where a speaker and the bubble are.</summary>
public enum Position { TopLeft = 1, TopRight, MiddleLeft, MiddleRight, BottomLeft, BottomRight }

/// <summary>One thing that somebody says.</summary>
/// <param name="ContractorId">Who says it.</param>
/// <param name="Position">Where the speaker is.</param>
/// <param name="LocaKey">What the speaker says.</param>
/// <param name="ShowSkeleton">Whether the speaker is visible.</param>
public sealed record DialogueStep(int ContractorId, Position Position, string LocaKey, bool ShowSkeleton = true)
{
    /// <summary>The element that the speaker talks about, if it is on the screen. The bubble must not cover it.</summary>
    public UiRect? Subject { get; init; }

    /// <summary>A picture of what the speaker talks about, if that isn't on the screen.</summary>
    public string? SpriteId { get; init; }

    /// <summary>The colour behind the speaker's name.</summary>
    public Color NameplateColor { get; init; } = DialoguePopup.DefaultHeaderColor;
}

/// <param name="IsFirst">Whether it is the first step of its conversation.</param>
/// <param name="IsLast">Whether it is the last step.</param>
/// <param name="MaxCount">The number of steps in the conversation.</param>
/// <param name="LocaKeys">The texts of all steps.</param>
public readonly record struct StepInfo(bool IsFirst, bool IsLast, int MaxCount, IReadOnlyList<string> LocaKeys);

public static class PositionExtensions
{
    public static bool IsLeft(this Position position) => position is Position.TopLeft or Position.MiddleLeft or Position.BottomLeft;
    public static bool IsRight(this Position position) => position is Position.TopRight or Position.MiddleRight or Position.BottomRight;
    public static bool IsTop(this Position position) => position is Position.TopLeft or Position.TopRight;
    public static bool IsBottom(this Position position) => position is Position.BottomLeft or Position.BottomRight;
}

public static class DialogueExtensions
{
    /// <summary>Appends the steps of a stored dialogue, and of those that continue it.</summary>
    public static void GetDialogSteps(this DialogueDefinition? dialogue, List<DialogueStep> steps, GameDefinitions definitions)
    {
        for (; dialogue != null; dialogue = definitions.Find<DialogueDefinition>(dialogue.NextId))
            steps.AddRange(dialogue.Steps.Select(static row =>
                new DialogueStep(row.ContractorId, (Position)row.Position, row.TextLocaKey ?? "")
                {
                    NameplateColor = row.NameplateColor, SpriteId = row.SpriteId,
                }));
    }
}

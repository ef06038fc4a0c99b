namespace Hollowmere.Ui;

/// <summary>Where a speaker and his bubble stand.</summary>
public enum Position { TopLeft = 1, TopRight, MiddleLeft, MiddleRight, BottomLeft, BottomRight }

/// <summary>One thing that somebody says.</summary>
/// <param name="ContractorId">Who says it.</param>
/// <param name="Position">Where he stands.</param>
/// <param name="LocaKey">What he says.</param>
/// <param name="ShowSkeleton">Whether he is seen.</param>
public sealed record DialogueStep(int ContractorId, Position Position, string LocaKey, bool ShowSkeleton = true)
{
    /// <summary>What he speaks of, where it can be seen: his words must not cover it.</summary>
    public UiRect? Subject { get; init; }

    /// <summary>A picture of it, where it cannot be seen.</summary>
    public string? SpriteId { get; init; }

    /// <summary>Behind his name.</summary>
    public Color NameplateColor { get; init; } = DialoguePopup.DefaultHeaderColor;
}

/// <param name="IsFirst">Of its conversation.</param>
/// <param name="IsLast">Likewise.</param>
/// <param name="MaxCount">How many steps that has.</param>
/// <param name="LocaKeys">All that is said in it.</param>
public readonly record struct StepInfo(bool IsFirst, bool IsLast, int MaxCount, IReadOnlyList<string> LocaKeys);

public static class DialogueExtensions
{
    public static bool IsLeft(this Position position) => position is Position.TopLeft or Position.MiddleLeft or Position.BottomLeft;

    /// <summary>All that a stored dialogue says, with those that continue it.</summary>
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

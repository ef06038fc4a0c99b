namespace Hollowmere.Ui;

/// <summary>Something that the player works at. Two goals are equal if their ids are.</summary>
/// <param name="Id">Stays the same while the player is working on it.</param>
/// <param name="Title">The translated title.</param>
/// <param name="Progress">How much has been done.</param>
/// <param name="Required">How much has to be done.</param>
/// <param name="IsReady">Whether it only waits for a click.</param>
/// <param name="OnClick">Leads to the goal, or completes it.</param>
public sealed record Goal(string Id, string Title, string? SpriteId, int Progress, int Required, bool IsReady, Action OnClick)
{
    /// <summary>For a new player: what to do next.</summary>
    public GoalStep? NextStep { get; init; }

    /// <summary>When the last train arrives, if the player can only wait for it.</summary>
    public DateTime? ArrivesAt { get; init; }

    public bool Equals(Goal? other) => Id == other?.Id;
    public override int GetHashCode() => Id.GetHashCode();
}

/// <param name="Text">The translated text.</param>
/// <param name="Go">Does the step, or leads to where it is done. Goods fly from the position that is passed.</param>
public sealed record GoalStep(string Text, Action<Vector3> Go)
{
    /// <summary>Whether the player can only wait, for a train or for a factory.</summary>
    public bool IsWaiting { get; init; }

    /// <summary>Whether it is a train for which the player waits.</summary>
    public bool IsForTrain { get; init; }
}

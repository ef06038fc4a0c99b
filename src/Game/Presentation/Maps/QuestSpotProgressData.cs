namespace Hollowmere.Presentation;

/// <summary>The total progress of the quests of a spot.</summary>
/// <param name="AreInputsFinished">Whether every spot that leads here is done.</param>
public readonly record struct QuestSpotProgressData(int Progress, int MaxProgress, bool AreInputsFinished = false)
{
    public bool IsFinished => MaxProgress >= 1 && Progress >= MaxProgress;
    public float Percentage => MaxProgress < 1 ? 0 : (float)Progress / MaxProgress;

    public static implicit operator QuestSpotProgressData(RegionQuestData quest) => new(quest.Progress, quest.MaxProgress);
    public static QuestSpotProgressData operator +(QuestSpotProgressData a, QuestSpotProgressData b) =>
        new(a.Progress + b.Progress, a.MaxProgress + b.MaxProgress);
}

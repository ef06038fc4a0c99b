namespace Hollowmere.Ui;

[PopupData(PopupIds.LuckyWheel)]
public sealed record LuckyWheelParameters(int Id);

[PopupData(PopupIds.LuckyWheelBonusSpin)]
public readonly record struct LuckyWheelBonusSpinParameters(int LuckyWheelId);

public static class LuckyWheelConstants
{
    /// <summary>The pointer begins in the middle of a segment, so the first edge comes after half of one.</summary>
    public const float InitialSoundRotationOffset = 22.5f;

    public const string SpinAnimation = "Spin", IdleAnimation = "Idle";
}

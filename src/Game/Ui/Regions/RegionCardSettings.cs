namespace Hollowmere.Ui;

/// <summary>The looks of a region's progress.</summary>
[Wire]
public sealed class RegionCardSettings : DataAsset
{
    Sprite _completedGradient = null!, _activatedGradient = null!, _neutralGradient = null!;

    public Sprite GetSuitableGradient(bool isRegionCompleted, bool hasRegionPass) =>
        isRegionCompleted ? _completedGradient : hasRegionPass ? _activatedGradient : _neutralGradient;
}

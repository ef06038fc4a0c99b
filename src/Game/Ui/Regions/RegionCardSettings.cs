namespace Hollowmere.Ui;

/// <summary>The fillings for the progress bar of a region.</summary>
[Wire]
public sealed class RegionCardSettings : DataAsset
{
    Sprite _completedGradient = null!, _activatedGradient = null!, _neutralGradient = null!;

    public Sprite GetSuitableGradient(bool isRegionCompleted, bool hasRegionPass) =>
        isRegionCompleted ? _completedGradient : hasRegionPass ? _activatedGradient : _neutralGradient;
}

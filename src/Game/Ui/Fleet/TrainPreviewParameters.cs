namespace Hollowmere.Ui;

/// <param name="Definition">The kind of train.</param>
/// <param name="Train">One that the player has; none when only the kind is shown.</param>
/// <param name="OnClose">When the popup closes.</param>
/// <param name="Capacity">Shown for a kind in place of what it begins with.</param>
/// <param name="ShowNavigation">Whether the player can leaf through his trains.</param>
[PopupData(PopupIds.TrainPreview)]
public readonly record struct TrainPreviewParameters(
    TrainDefinition Definition, TrainData? Train, Action? OnClose, int? Capacity, bool ShowNavigation);

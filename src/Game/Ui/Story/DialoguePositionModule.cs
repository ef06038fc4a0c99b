namespace Hollowmere.Ui;

/// <summary>Moves all that belongs to a step to where that stands.</summary>
public sealed class DialoguePositionModule : DialogueModule
{
    [Wire] List<UiRect> _holders = [];
    [Wire] UiRect _positionTop = null!;
    [Wire] UiRect _positionMiddle = null!;
    [Wire] UiRect _positionBottom = null!;

    protected override void OnStepChanged()
    {
        var place = Step.Position switch
        {
            Position.TopLeft or Position.TopRight => _positionTop,
            Position.MiddleLeft or Position.MiddleRight => _positionMiddle,
            _ => _positionBottom,
        };
        foreach (var holder in _holders) holder.AnchoredPosition = place.AnchoredPosition;
    }
}

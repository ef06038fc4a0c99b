namespace Hollowmere.Ui;

/// <summary>Moves all that belongs to a step to where that stands: beside what is spoken of, or above it where there is no room.</summary>
public sealed class DialoguePositionModule : DialogueModule
{
    /// <summary>What a bubble needs for its words, and for its buttons; and what stays free between it and its subject.</summary>
    const float Words = 460, Buttons = 700, Gap = 15;

    /// <summary>So far a bubble rises from its place above a subject, and still belongs to its speaker.</summary>
    const float Rise = 90;

    [Wire] List<UiRect> _holders = [];
    [Wire] UiRect _positionTop = null!;
    [Wire] UiRect _positionMiddle = null!;
    [Wire] UiRect _positionBottom = null!;

    Vector2 _size;

    /// <summary>Large letters need a larger bubble, and the room for it.</summary>
    float Growth => _holders[0].Get<GrowToWish>()?.Wish ?? 1;

    protected override void OnInit()
    {
        if (_size == default) _size = _holders[0].SizeDelta;
    }

    protected override void OnStepChanged()
    {
        var place = Step.Position switch
        {
            Position.TopLeft or Position.TopRight => _positionTop,
            Position.MiddleLeft or Position.MiddleRight => _positionMiddle,
            _ => _positionBottom,
        };
        float growth = Growth, width = MathF.Min(_size.X, RoomBeside(Step.Subject, place.AnchoredPosition.Y + _size.Y * growth) / growth);
        float rise = 0;
        if (width < (Info.MaxCount > 1 ? Buttons : Words))
        {
            (place, width) = (_positionTop, _size.X);
            if (Step.Subject is { } subject) rise = GetEdges(subject).High.Y + Gap - place.AnchoredPosition.Y;
            if (rise is < 0 or > Rise) rise = 0;
        }
        float aside = width == _size.X ? 0 : (_size.X - width * growth) / (Step.Position.IsLeft() ? -2 : 2);
        foreach (var holder in _holders)
            (holder.SizeDelta, holder.AnchoredPosition) = (_size with { X = width }, place.AnchoredPosition + new Vector2(aside, rise));
    }

    /// <summary>From the speaker to the subject, where that lies lower than the bubble is high.</summary>
    float RoomBeside(UiRect? subject, float height)
    {
        if (subject == null) return float.PositiveInfinity;
        var (low, high) = GetEdges(subject);
        if (float.Lerp(low.Y, high.Y, 0.25f) > height) return float.PositiveInfinity;   // its edge alone may be covered
        return _size.X / 2 - Gap + (Step.Position.IsLeft() ? low.X : -high.X);
    }

    /// <summary>Two corners of the subject, seen from the middle of the lower edge.</summary>
    (Vector2 Low, Vector2 High) GetEdges(UiRect subject)
    {
        var parent = Object.Rect!;                                       // what lies in it grows while it opens
        var middle = new Vector2(parent.Rect.Center.X, parent.Rect.Min.Y);
        return (At(subject.Rect.Min), At(subject.Rect.Max));

        Vector2 At(Vector2 corner)
        {
            var local = parent.ToLocal(subject.ToWorld(new(corner, 0)));
            return new Vector2(local.X, local.Y) - middle;
        }
    }
}

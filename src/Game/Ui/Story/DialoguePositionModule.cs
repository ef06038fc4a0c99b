namespace Hollowmere.Ui;

/// <summary>
/// Moves all that belongs to a step to where that stands: beside what is spoken of, or above it where there is no room. The bubble is
/// as high as the longest words of its conversation, so that its buttons and its name keep their place.
/// </summary>
public sealed class DialoguePositionModule : DialogueModule
{
    /// <summary>What a bubble needs for its words, and for its buttons; and what stays free between it and its subject.</summary>
    const float Words = 460, Buttons = 700, Gap = 15;

    /// <summary>So far a bubble rises from its place above a subject, and still belongs to its speaker.</summary>
    const float Rise = 90;

    /// <summary>Above the words; and below them, with the hint or with the buttons.</summary>
    const float Head = 51, HintFoot = 63, ButtonFoot = 105;

    /// <summary>In such steps a bubble finds its width.</summary>
    const float Notch = 24;

    [Wire] List<UiRect> _holders = [];
    [Wire] UiRect _positionTop = null!;
    [Wire] UiRect _positionMiddle = null!;
    [Wire] UiRect _positionBottom = null!;
    [Wire] UiRect _bubble = null!;
    [Wire] Text _words = null!;

    float _width;
    Int2 _window;

    /// <summary>Large letters need a larger bubble, and the room for it.</summary>
    float Growth => _bubble.Get<GrowToWish>()?.Wish ?? 1;

    protected override void OnInit()
    {
        if (_width == 0) _width = _bubble.SizeDelta.X;
        _window = Device.Size;
    }

    /// <summary>In a window of another size the subject stands elsewhere, as soon as that is laid out.</summary>
    protected override void EveryFrame()
    {
        if (_window == Device.Size) return;
        _window = Device.Size;
        ScheduleOnNextTick(OnStepChanged);
    }

    protected override void OnStepChanged()
    {
        var place = Step.Position switch
        {
            Position.TopLeft or Position.TopRight => _positionTop,
            Position.MiddleLeft or Position.MiddleRight => _positionMiddle,
            _ => _positionBottom,
        };
        bool hasButtons = Info.MaxCount > 1;                            // they keep their place, whoever speaks
        float least = hasButtons ? Buttons : Words, full = hasButtons ? _width : NarrowestFrom(least);
        float growth = Growth, height = FitTo(full);
        float width = MathF.Min(full, RoomBeside(Step.Subject, place.AnchoredPosition.Y + height * growth) / growth);
        float rise = 0;
        if (width < least)
        {
            (place, width) = (_positionTop, full);
            if (Step.Subject is { } subject) rise = GetEdges(subject).High.Y + Gap - place.AnchoredPosition.Y;
            if (rise is < 0 or > Rise) rise = 0;
        }
        if (width != full) FitTo(width);
        foreach (var holder in _holders) holder.AnchoredPosition = place.AnchoredPosition + new Vector2(0, rise);
        float aside = width == _width ? 0 : (_width - width * growth) / (Step.Position.IsLeft() ? -2 : 2);
        _bubble.AnchoredPosition = _bubble.AnchoredPosition with { X = aside };
    }

    /// <summary>In which the words take no more lines than in the widest.</summary>
    float NarrowestFrom(float width)
    {
        float height = FitTo(_width);
        while (width < _width && FitTo(width) > height) width += Notch;
        return MathF.Min(width, _width);
    }

    /// <returns>How high a bubble of this width is.</returns>
    float FitTo(float width)
    {
        _bubble.SetSize(Axis.Horizontal, width);
        float words = 0;
        string shown = _words.Value;
        foreach (string key in Info.LocaKeys)
        {
            _words.Value = key.Translate();
            words = MathF.Max(words, _words.PreferredSize.Y);
        }
        _words.Value = shown;
        float height = Head + words + (Info.MaxCount > 1 ? ButtonFoot : HintFoot);
        _bubble.SetSize(Axis.Vertical, height);
        return height;
    }

    /// <summary>From the speaker to the subject, where that lies lower than the bubble is high.</summary>
    float RoomBeside(UiRect? subject, float height)
    {
        if (subject == null) return float.PositiveInfinity;
        var (low, high) = GetEdges(subject);
        if (float.Lerp(low.Y, high.Y, 0.25f) > height) return float.PositiveInfinity;   // its edge alone may be covered
        return _width / 2 - Gap + (Step.Position.IsLeft() ? low.X : -high.X);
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

namespace Hollowmere.Ui;

/// <summary>
/// Moves everything that belongs to a step to its position: beside what the speaker talks about, or above it if there is no room. The
/// bubble is high enough for the longest text of the conversation, so that its buttons and its name keep their place.
/// </summary>
public sealed class DialoguePositionModule : DialogueModule
{
    /// <summary>The smallest width of a bubble without and with buttons, and the space between it and its subject.</summary>
    const float MinWidth = 460, MinWidthWithButtons = 700, Gap = 15;

    /// <summary>
    /// How far a bubble may be raised to clear its subject. Any higher, it would no longer seem to belong to its speaker.
    /// </summary>
    const float MaxRise = 90;

    /// <summary>How much of its subject's lower edge a bubble may cover. The button of a large card is there.</summary>
    const float MaxCover = 40;

    /// <summary>The height of the bubble above its text, and below it with the hint or with the buttons.</summary>
    const float Head = 51, HintFoot = 63, ButtonFoot = 105;

    /// <summary>The step by which the bubble is widened until its text fits.</summary>
    const float WidthStep = 24;

    [Wire] List<UiRect> _holders = [];
    [Wire] UiRect _positionTop = null!;
    [Wire] UiRect _positionMiddle = null!;
    [Wire] UiRect _positionBottom = null!;
    [Wire] UiRect _bubble = null!;
    [Wire] Text _words = null!;

    float _width;
    Int2 _window;

    /// <summary>How much larger the bubble is because of the text size that the player has chosen.</summary>
    float Growth => _bubble.Get<ScaleToUiSize>()?.PreferredScale ?? 1;

    protected override void OnInit()
    {
        if (_width == 0) _width = _bubble.SizeDelta.X;
        _window = Device.Size;
    }

    /// <summary>Moves everything again when the window's size has changed, one frame later: then the subject is in its new place.</summary>
    protected override void EveryFrame()
    {
        if (_window == Device.Size) return;
        _window = Device.Size;
        ScheduleOnNextTick(OnStepChanged);
    }

    protected override void OnStepChanged()
    {
        var place = Step.Position.IsTop() ? _positionTop : Step.Position.IsBottom() ? _positionBottom : _positionMiddle;
        bool hasButtons = Info.MaxCount > 1;                      // then all texts get the same width, so that the buttons keep their place
        float least = hasButtons ? MinWidthWithButtons : MinWidth, full = hasButtons ? _width : NarrowestFrom(least);
        float growth = Growth, height = FitTo(full);
        float width = MathF.Min(full, RoomBeside(Step.Subject, place.AnchoredPosition.Y + height * growth) / growth);
        float rise = 0;
        if (width < least)
        {
            (place, width) = (_positionTop, full);
            if (Step.Subject is { } subject) rise = GetEdges(subject).High.Y + Gap - place.AnchoredPosition.Y;
            if (rise is < 0 or > MaxRise) rise = 0;
        }
        if (width != full) FitTo(width);
        foreach (var holder in _holders) holder.AnchoredPosition = place.AnchoredPosition + new Vector2(0, rise);
        float aside = width == _width ? 0 : (_width - width * growth) / (Step.Position.IsLeft() ? -2 : 2);
        _bubble.AnchoredPosition = _bubble.AnchoredPosition with { X = aside };
    }

    /// <summary>
    /// Returns the smallest width, from the given one on, in which the text takes no more lines than in the widest bubble.
    /// </summary>
    float NarrowestFrom(float width)
    {
        float height = FitTo(_width);
        while (width < _width && FitTo(width) > height) width += WidthStep;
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

    /// <summary>
    /// Returns the width that is free between the speaker's side and the subject; infinite if the subject is above the bubble.
    /// </summary>
    float RoomBeside(UiRect? subject, float height)
    {
        if (subject == null) return float.PositiveInfinity;
        var (low, high) = GetEdges(subject);
        if (low.Y + MathF.Min((high.Y - low.Y) / 4, MaxCover) > height) return float.PositiveInfinity;
        return _width / 2 - Gap + (Step.Position.IsLeft() ? low.X : -high.X);
    }

    /// <summary>
    /// Returns the lower left and the upper right corner of the subject, relative to the middle of this object's lower edge.
    /// </summary>
    (Vector2 Low, Vector2 High) GetEdges(UiRect subject)
    {
        var parent = Object.Rect!;                                       // not a child, since the children are scaled while the popup opens
        var middle = new Vector2(parent.Rect.Center.X, parent.Rect.Min.Y);
        return (At(subject.Rect.Min), At(subject.Rect.Max));

        Vector2 At(Vector2 corner)
        {
            var local = parent.ToLocal(subject.ToWorld(new(corner, 0)));
            return new Vector2(local.X, local.Y) - middle;
        }
    }
}

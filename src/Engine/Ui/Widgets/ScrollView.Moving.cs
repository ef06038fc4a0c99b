namespace Engine;

/// <summary>Where the content is, and how it runs on, glides and springs back.</summary>
public partial class ScrollView
{
    protected internal override void EveryFrameLate()
    {
        if (!Dragging) RunOn();
        else if (Pointer.Delta == default) Velocity *= MathF.Exp(-Clock.Delta * 20);     // after a pause, the content must not glide on
        ShowBar();
        if (Place == _seen) return;
        _seen = Place;
        Changed.Raise(NormalizedPosition);
    }

    void RunOn()
    {
        float time = Clock.Delta;
        Glide(1 - MathF.Exp(-time / GlideTime));
        var beyond = Overscroll(Place);
        if (beyond != default)
        {
            Velocity = default;
            bool springs = _pulled && MathF.Abs(beyond.X) + MathF.Abs(beyond.Y) >= Still;
            Place -= springs ? beyond * (1 - MathF.Exp(-time / SpringTime)) : beyond;
        }
        else if (Velocity != default)
        {
            Velocity *= MathF.Pow(Inertia, time);
            if (Velocity.Length() < Still * 60) Velocity = default;      // slower, it would creep from pixel to pixel
            Place += Allowed(Velocity * time);
        }
        else _pulled = false;
    }

    void Glide(float share)
    {
        if (_glide == default) return;
        var part = _glide.Length() < Still ? _glide : _glide * share;
        _glide -= part;
        Place += part;
    }

    /// <summary>How far the content's upper left corner is from that of the viewport.</summary>
    Vector2 Place
    {
        get => Content.AnchoredPosition;
        set
        {
            var at = Content.AnchoredPosition;
            Content.AnchoredPosition = new(Horizontal ? value.X : at.X, Vertical ? value.Y : at.Y);
        }
    }

    Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    /// <summary>How far a place of the content is beyond its ends.</summary>
    Vector2 Overscroll(Vector2 place)
    {
        var shift = place - Place;
        var (content, view) = (ContentBox, Viewport.Rect);
        float left = content.X + shift.X, top = content.Max.Y + shift.Y;
        float x = Past(left - view.X, MathF.Min(0, view.Width - content.Width), 0);
        float y = Past(top - view.Max.Y, 0, MathF.Max(0, content.Height - view.Height));
        return Allowed(new(x, y));
    }

    static float Past(float value, float min, float max) => value - Math.Clamp(value, min, max);

    /// <summary>Returns how far content that is pulled beyond its end really moves: the further, the harder.</summary>
    static float Give(float beyond, float size) =>
        beyond - MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * 0.55f / MathF.Max(1, size) + 1)) * size;

    /// <summary>
    /// The content's box in the viewport's space, not put on whole pixels: content that is drawn half a pixel beside its place isn't beyond
    /// its end for that.
    /// </summary>
    Rect ContentBox
    {
        get
        {
            var corner = Content.Rect.Min * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
            return new(
                corner + Content.Place,
                Content.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y));
        }
    }

    float Share(Axis axis)
    {
        var (content, view) = (ContentBox, Viewport.Rect);
        float hidden = content.Size.Along(axis) - view.Size.Along(axis);
        return hidden <= 0 ? axis == Axis.Vertical ? 1 : 0 : (view.Min - content.Min).Along(axis) / hidden;
    }

    internal void SetShare(Axis axis, float share)
    {
        var (content, view) = (ContentBox, Viewport.Rect);
        float hidden = MathF.Max(0, content.Size.Along(axis) - view.Size.Along(axis));
        float wanted = view.Min.Along(axis) - share * hidden, at = content.Min.Along(axis);
        Content.AnchoredPosition = Content.AnchoredPosition.With(axis, Content.AnchoredPosition.Along(axis) + wanted - at);
        (Velocity, _glide) = (Velocity.With(axis, 0), default);
    }

    void ShowBar()
    {
        if (Bar == null || Thumb == null) return;
        var axis = Vertical ? Axis.Vertical : Axis.Horizontal;
        float seen = Viewport.Size.Along(axis) / MathF.Max(1, ContentBox.Size.Along(axis));
        if (Bar.Object.Active != seen < 0.999f) Bar.Object.Active = seen < 0.999f;
        if (seen >= 0.999f) return;
        float length = MathF.Max(seen, 0.08f), start = Math.Clamp(Share(axis), 0, 1) * (1 - length);
        Thumb.AnchorMin = Thumb.AnchorMin.With(axis, start);
        Thumb.AnchorMax = Thumb.AnchorMax.With(axis, start + length);
    }
}

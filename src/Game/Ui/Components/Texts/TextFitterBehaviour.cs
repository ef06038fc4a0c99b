namespace Corvane.Common.Utils;

/// <summary>Makes the rectangle of a text, and a frame around it, as large as the text.</summary>
public sealed class TextFitterBehaviour : Behaviour
{
    [Wire]
    record struct Padding(float Start, float End);

    [Wire] Text _text = null!;
    [Wire] UiRect? _container;
    [Wire] Axis _axis = Axis.Vertical;
    [Wire] int _minSize;
    [Wire] Padding _padding;
    [Wire] UiRect? _textRect;

    UiRect TextRect => _textRect ??= _text.Rect;

    public void Recalculate()
    {
        float size = MathF.Max(_minSize, _text.PreferredSize.Along(_axis));
        TextRect.SetSize(_axis, size);
        _container?.SetSize(_axis, size + _padding.Start + _padding.End);
    }

    public void ResizeToText() => TextRect.SetSize(_axis, _text.PreferredSize.Along(_axis));
}

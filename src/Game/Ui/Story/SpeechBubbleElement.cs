namespace Hollowmere.Ui;

public enum SpeechBubbleSide { LEFT, RIGHT }

/// <summary>A speech bubble, whose text is written letter by letter. Its tip and the speaker's name are on the speaker's side.</summary>
public sealed class SpeechBubbleElement : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _nameplateHolder = null!, _leftTip = null!, _rightTip = null!;
    [Wire] Image _nameplate = null!;
    [Wire] Text _nameText = null!;
    [Wire] TextScroller _words = null!;

    /// <summary>The group that contains the text and the buttons.</summary>
    [Wire] CanvasGroup _said = null!;
    [Wire] CrossFader _before = null!;

    public bool IsWriting => _words.IsWriting;

    /// <summary>Sets the texts, which have to be translated already.</summary>
    public void SetText(string name, string text, Color headerColor)
    {
        (_nameText.Value, _nameplate.Color) = (name, headerColor);
        _words.ScrollText(text);
    }

    public void SetSide(SpeechBubbleSide side)
    {
        bool isLeft = side == SpeechBubbleSide.LEFT;
        _leftTip.SetActive(isLeft);
        _rightTip.SetActive(!isLeft);
        var (edge, place) = (isLeft ? 0 : 1, _nameplateHolder.AnchoredPosition);
        _nameplateHolder.AnchorMin = _nameplateHolder.AnchorMax = _nameplateHolder.Pivot = new(edge, 1);
        _nameplateHolder.AnchoredPosition = place with { X = isLeft ? MathF.Abs(place.X) : -MathF.Abs(place.X) };
    }

    public void ShowAll() => _words.ShowAll();

    /// <summary>Makes the next text and its buttons fade in while those before fade out.</summary>
    public void FadeOver() => _before.Replace(_said);
}

using Corvane.Common.Utils;

namespace Hollowmere.Ui;

/// <summary>A picture over something that waits for a tap.</summary>
public sealed class SimpleMarker : ClickableMarker
{
    [Wire] Image _icon = null!;
    [Wire] Text _text = null!;
    [Wire, Plays("Shake")] MotionGraph _rivu = null!;

    public void Init(string spriteId, Action onClick, string text = "")
    {
        Context.Assets.LoadSprite(_icon, spriteId);
        _text.Value = text;
        _text.SetActive(text != "");
        SetAction(onClick);
    }

    /// <summary>It could not be had.</summary>
    public void ShakeOffAnimation() => _rivu.Send("Shake");
}

namespace Hollowmere.Ui;

/// <param name="Icon">What the marker shows.</param>
/// <param name="Text">The text below the icon; may be empty.</param>
/// <param name="OnClick">The action of a click; if null, the pointer passes through the marker.</param>
public sealed record SimpleMarkerParameters(Sprite? Icon, string Text, Action? OnClick)
{
    public SimpleMarker.Size Size { get; init; } = SimpleMarker.Size.Medium;
    public Color FrameColor { get; init; } = Color.White;
    public bool ShowFrame { get; init; } = true;
}

/// <summary>A picture in a frame over something that can be clicked.</summary>
public sealed class SimpleMarker : ClickableMarker
{
    /// <summary>The size of the marker. The template is designed for the medium one.</summary>
    public enum Size { Micro = 120, Small = 150, Medium = 200, Large = 250 }

    [Wire] UiRect _holder = null!;
    [Wire] Image _frame = null!;
    [Wire] Text _text = null!;
    [Wire, Plays("Shake")] MotionGraph _rivu = null!;

    public void Init(SimpleMarkerParameters parameters)
    {
        SetMainImage(parameters.Icon);
        (_frame.Enabled, _frame.Color) = (parameters.ShowFrame, parameters.FrameColor);
        Show(parameters.Text, parameters.Size, parameters.OnClick);
    }

    public void Init(string spriteId, Action onClick, string text = "")
    {
        Context.Assets.LoadSprite(MainMarkerImage, spriteId);
        Show(text, Size.Medium, onClick);
    }

    /// <summary>Shakes the marker to show that the player can't get what it stands for.</summary>
    public void ShakeOffAnimation() => _rivu.Send("Shake");

    void Show(string text, Size size, Action? onClick)
    {
        _text.Value = text;
        _text.SetActive(!string.IsNullOrWhiteSpace(text));
        _holder.LocalScale = new((float)size / (float)Size.Medium);
        _frame.Target = MainMarkerImage!.Target = onClick != null;
        SetAction(onClick);
    }
}

/// <summary>A bare picture and a word over something in the world.</summary>
public sealed class GenericImageTextMarker : ClickableMarker
{
    /// <summary>The sides of the medium picture, and the height of the word below it.</summary>
    const float Picture = 120, Word = 30;

    [Wire]
    public Text MainText { get; private set; } = null!;

    public void Init(Sprite? image, string text, SimpleMarker.Size imageSize, Action? onClick)
    {
        SetMainImage(image);
        Show(text, imageSize, onClick);
    }

    public void Init(string spriteId, string text, SimpleMarker.Size imageSize, Action? onClick)
    {
        Context.Assets.LoadSprite(MainMarkerImage, spriteId);
        Show(text, imageSize, onClick);
    }

    void Show(string text, SimpleMarker.Size size, Action? onClick)
    {
        MainText.Value = text;
        float side = Picture * (float)size / (float)SimpleMarker.Size.Medium;
        // only as large as what is visible, since other markers avoid the whole rectangle
        Object.Rect!.SizeDelta = new(side, side + Word);
        MainMarkerImage!.Target = onClick != null;
        SetAction(onClick);
    }
}

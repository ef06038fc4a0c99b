namespace Hollowmere.Ui;

/// <summary>Scrolls only where its content needs it, and fades out on the sides where there is more.</summary>
public sealed class ScrollPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ScrollView _scrollRect = null!;
    [Wire] UiRect _content = null!;
    [Wire] LayoutSizeFitter _sizeFitter = null!;
    [Wire] Image? _backgroundImage, _fadeLeftImage, _fadeRightImage;
    [Wire] float _fadeTolerance = 0.03f;

    public void Init()
    {
        _sizeFitter.RecalculateSize();
        bool isNecessary = IsScrollingNecessary();
        _scrollRect.Enabled = isNecessary;
        _backgroundImage.SetActiveSafe(isNecessary);
        _fadeRightImage.SetActiveSafe(isNecessary);
        _fadeLeftImage.SetActiveSafe(false);
        _scrollRect.NormalizedPosition = new(0, 1);
        _scrollRect.SetOnValueChangedListener(_ => UpdateFadeImages());
    }

    public bool IsScrollingNecessary() =>
        _content.Size.Along(_sizeFitter.GetAxis()) > _scrollRect.Viewport!.Size.Along(_sizeFitter.GetAxis());
    public bool HasHorizontalSizeFitter() => _sizeFitter.GetAxis() == Axis.Horizontal;
    public float GetNormalizedPosition() => _scrollRect.NormalizedPosition.Along(_sizeFitter.GetAxis());

    public void UpdateFadeImages()
    {
        float position = GetNormalizedPosition();
        _fadeLeftImage.SetActiveSafe(position >= _fadeTolerance);
        _fadeRightImage.SetActiveSafe(position <= 1 - _fadeTolerance);
    }
}

namespace Hollowmere.Ui;

/// <summary>The hand that shows where to click, or from where to where to drag.</summary>
public sealed class TutorialHandBehavior : Behaviour
{
    const float DragTime = 1.2f;

    /// <summary>Where the hand lies, seen from what it points at.</summary>
    public enum HandDirection { Bottom = 0, Left = -90, Top = 180, Right = 90 }

    [Wire] UiRect _handHolder = null!, _picture = null!;

    /// <summary>Lies below the hand, which seems to carry it.</summary>
    [Wire] Image _additionalImage = null!;
    [Wire, Plays("Point Drag")] MotionGraph _rivu = null!;

    Vector3 _startPosition, _endPosition;
    float _time;
    int _loopCount;

    public bool IsDragging { get; private set; }

    /// <summary>The square on the screen in which the hand lies, however it is turned. Empty while the hand is hidden.</summary>
    public Rect Area
    {
        get
        {
            if (!Object.ActiveInTree) return default;
            Vector2 size = _picture.Rect.Size * MathF.Abs(_picture.WorldScale.X), low = HudArea.BoundsOf(_picture).Center - size / 2;
            return new(low.X, low.Y, size.X, size.Y);
        }
    }

    /// <summary>Points at a position. To be called in every frame: the hand first disappears from what it pointed at before.</summary>
    /// <param name="flipX">Whether it is the other hand.</param>
    /// <param name="flipY">Whether the hand is mirrored along its fingers.</param>
    public void PointHandOnPosition(Vector3 targetPosition, HandDirection handDirection, bool flipX = false, bool flipY = false)
    {
        if (Object.Active && !ScreenPartFader.IsShown(Object)) return;
        (Transform.Position, IsDragging) = (targetPosition, false);
        (_handHolder.LocalEuler, _handHolder.LocalScale) = (new(0, 0, (int)handDirection), new(flipX ? -1 : 1, flipY ? -1 : 1, 1));
        ScreenPartFader.Show(Object, true);
    }

    /// <summary>Moves the hand from the start to the end a number of times, and then hides it.</summary>
    public void DragHandOnPosition(Vector3 startPosition, Vector3 endPosition, int loopCount)
    {
        (_startPosition, _endPosition, _loopCount, IsDragging) = (startPosition, endPosition, loopCount, true);
        (_handHolder.LocalEuler, _handHolder.LocalScale) = (default, Vector3.One);
        ScreenPartFader.Show(Object, true);
        StartDraggingAnimation();
    }

    /// <param name="sprite">What the hand carries; null for nothing.</param>
    public void SetAdditionalSprite(Sprite? sprite, Vector2 size = default, Vector2 offset = default)
    {
        _additionalImage.SetActive(sprite != null);
        (_additionalImage.Sprite, _additionalImage.Rect.SizeDelta, _additionalImage.Rect.AnchoredPosition) = (sprite, size, offset);
    }

    public void HideHand()
    {
        IsDragging = false;
        ScreenPartFader.Show(Object, false);
    }

    protected override void WhenEnabled() => _rivu.StopAndSendEvent("Point");

    protected override void EveryFrame()
    {
        if (!IsDragging) return;
        _time += Clock.Delta / DragTime;
        Transform.Position = Vector3.Lerp(_startPosition, _endPosition, Math.Clamp(_time, 0, 1));
        if (_time < 1) return;
        if (_loopCount > 0) StartDraggingAnimation();
        else HideHand();
    }

    void StartDraggingAnimation()
    {
        (_time, Transform.Position) = (0, _startPosition);
        _loopCount--;
        _rivu.StopAndSendEvent("Drag");
    }
}

/// <summary>Darkens everything but one object, and follows that.</summary>
public sealed class TutorialClickableMaskBehavior : Behaviour
{
    [Wire] UIRoundedHoleImage _hole = null!;
    [Wire, Plays("Show Hide")] MotionGraph _rivu = null!;

    bool _isShown;

    /// <summary>How visible the mask is, from 0 to 1.</summary>
    public float Share => Object.ActiveInTree ? _rivu.Get<CanvasGroup>()!.Alpha : 0;

    /// <summary>
    /// Darkens everything except an area. Without an area, the mask disappears after a short delay, so that it is still there if the next
    /// step needs it.
    /// </summary>
    public void SetMask(UiRect? area)
    {
        _hole.TargetRect = area;
        bool isShown = area != null;
        if (_isShown == isShown) return;
        _isShown = isShown;
        if (isShown) Object.Active = true;
        _rivu.StopAndSendEvent(isShown ? "Show" : "Hide");
    }

    /// <summary>Keeps the mask from disappearing, if it is still there. To be called in every frame.</summary>
    public void Stay()
    {
        if (!_isShown && Object.Active) _rivu.StopAndSendEvent("Hide");
    }

    protected override void WhenCreated() => _rivu.Listen("OnHidden", () => Object.Active = false);

    protected override void EveryFrameLate()
    {
        _hole.FadeAgainst(_isShown ? 0 : PopupManager.Instance.Get<DialoguePopup>()?.Share ?? 0);
        _hole.Redraw();
    }
}

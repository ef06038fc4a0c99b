namespace Hollowmere.Ui;

/// <summary>A conversation.</summary>
[PopupData(PopupIds.Dialogue)]
public sealed class DialogueParameters
{
    public IReadOnlyList<DialogueStep> Steps { get; init; } = [];

    /// <summary>The element that the speakers talk about. It stays bright, the rest is darkened.</summary>
    public UiRect? MaskedAreaTransform { get; init; }

    /// <summary>
    /// Called when the player clicks the bright element, which ends the conversation. If it is null, the element can't be clicked.
    /// </summary>
    public Action? OnMaskedAreaClicked { get; init; }
    public Action? OnClose { get; init; }

    /// <summary>Whether the world loses its colours during the conversation, and the HUD and the markers are hidden.</summary>
    public bool DesaturateBackground { get; init; }

    /// <summary>
    /// Whether the speakers talk about the place that the camera shows. The place isn't darkened then, and the HUD and the markers are
    /// hidden.
    /// </summary>
    public bool IsPlaceShown { get; init; }
}

/// <summary>Shows a conversation over the running world, one step after another. Each module displays one aspect of a step.</summary>
public sealed class DialoguePopup : MerrowPopup<DialogueParameters>
{
    public static readonly Color DefaultHeaderColor = new(24 / 255f, 138 / 255f, 250 / 255f);

    readonly List<DialogueModule> _modules = [];

    [Wire] UIRoundedHoleImage _holeImage = null!;
    [Wire] SpeechBubbleElement _bubble = null!;
    [Wire] ButtonBehaviour _skipButton = null!;

    /// <summary>Covers the bright element, so that the player can click it.</summary>
    [Wire] Button _maskedAreaButton = null!;

    /// <summary>Takes the place of the skip button on the last step.</summary>
    [Wire] UiRect _closeButtonHolder = null!;

    int _currentIndex;

    public override string FaderCategory => "";

    int Count => Parameters.Steps.Count;

    /// <summary>How visible the dark veil is that covers everything but the bright element, from 0 to 1.</summary>
    public float Share => _holeImage.Object.ActiveInTree ? _holeImage.Get<CanvasGroup>()!.Alpha : 0;

    /// <summary>Redraws the bright area. To be called by a popup below whose layout has changed.</summary>
    public void RefreshMask() => _holeImage.Redraw();

    public void SetMaskedArea(UiRect? maskedAreaTarget) => _holeImage.TargetRect = maskedAreaTarget;

    protected override void Init()
    {
        if (_modules.Count == 0) GetAllInChildren(_modules, inactive: true);
        foreach (var module in _modules) module.Init(() => Go(_currentIndex - 1), () => Go(_currentIndex + 1));
        SetMaskedArea(Parameters.MaskedAreaTransform);
        _maskedAreaButton.SetActive(false);
        _maskedAreaButton.SetOnClickListener(OnMaskedAreaClicked);
        if (Parameters.DesaturateBackground) Context.SharedMaterials.SetGlobalSaturation(Saturation.Desaturated);
        if (Parameters.DesaturateBackground || Parameters.IsPlaceShown) ClearView();
        _holeImage.SetActive(!Parameters.IsPlaceShown);
        _skipButton.Init(() => Go(Count - 1));
        Go(0);
    }

    protected override void OnUpdate()
    {
        if (State == PopupState.Closing) StayAbove();
        else if (Parameters.IsPlaceShown && Count == 1 && !_bubble.IsWriting && IsLookingAround()) CloseSelf();
        if (!Parameters.MaskedAreaTransform.Alive()) return;
        RefreshMask();
        if (Parameters.OnMaskedAreaClicked != null) CoverMaskedArea(Parameters.MaskedAreaTransform);
    }

    /// <summary>
    /// Fades this popup's dark veil while the veil of a lesson or of the next speech takes its place, so that both together stay as dark as
    /// one.
    /// </summary>
    protected override void EveryFrameLate() => _holeImage.FadeAgainst(State != PopupState.Closing ? 0
        : MathF.Max(Context.Tutorial.ActiveBehaviour!.TutorialClickableMask.Share, Context.Popups.Get<DialoguePopup>()?.Share ?? 0));

    protected override void OnClose()
    {
        base.OnClose();
        foreach (var module in _modules) module.Close();
        if (Parameters.DesaturateBackground) Context.SharedMaterials.ClearHighlights();
        // The dark veil usually stays a little longer than the speech, since a lesson may darken the screen again. If a popup is open and
        // no lesson runs, the veil fades out at once.
        if (!Context.Popups.IsEmpty() && !Context.Tutorial.IsTutorialActive()) PopupRivu!.Send("Leave");
        RegisterEvent<OnScreenChangedEvent>(LeaveOldPlace);
        Parameters.OnClose?.Invoke();
    }

    /// <summary>
    /// Fades the dark veil out at once when the screen changes, since no lesson darkens the new screen. Behind a popup, the veil stays: the
    /// player doesn't see the change there.
    /// </summary>
    void LeaveOldPlace(OnScreenChangedEvent e)
    {
        if (State == PopupState.Closing && Context.Popups.IsEmpty()) PopupRivu!.Send("Leave");
    }

    protected override void OnClosed() => SetMaskedArea(null);

    /// <summary>
    /// Keeps the closing dark veil in front of a popup that opens meanwhile. The popup would otherwise flash before the next speech darkens
    /// it.
    /// </summary>
    void StayAbove()
    {
        if (Transform.SiblingIndex == Transform.Parent!.Count - 1) return;
        Transform.SiblingIndex = int.MaxValue;
        SetMaskedArea(null);                                             // the popup now covers the bright element
    }

    void CoverMaskedArea(UiRect area)
    {
        var button = _maskedAreaButton.Object.Rect!;
        Vector3 low = button.ToLocal(area.ToWorld(new(area.Rect.Min, 0))), high = button.ToLocal(area.ToWorld(new(area.Rect.Max, 0)));
        button.SizeDelta = new(high.X - low.X, high.Y - low.Y);
        button.Position = area.ToWorld(new(area.Rect.Center, 0));
        _maskedAreaButton.SetActive(true);
    }

    /// <summary>Whether the player tries to move the map, which is possible after the speech if no popup lies below.</summary>
    static bool IsLookingAround() => (Pointer.Wheel.Y != 0
        || Pointer.Down && Vector2.Distance(Pointer.Event.PressPosition, Pointer.Position) >= InputManager.ClickTreshold)
        && Context.Popups.GetAll().Count() == 1;

    void OnMaskedAreaClicked()
    {
        CloseSelf();
        Parameters.OnMaskedAreaClicked?.Invoke();
    }

    /// <summary>Shows a step. After the last one, the popup closes.</summary>
    void Go(int index)
    {
        _currentIndex = Math.Max(index, 0);
        if (_currentIndex >= Count)
        {
            CloseSelf();
            return;
        }
        if (State == PopupState.Open) _bubble.FadeOver();
        var info = new StepInfo(
            _currentIndex == 0, _currentIndex == Count - 1, Count, [.. Parameters.Steps.Select(static step => step.LocaKey)]);
        _skipButton.SetActive(!info.IsLast);
        _closeButtonHolder.SetActive(info.IsLast && Count > 1);
        foreach (var module in _modules) module.SetStep(Parameters.Steps[_currentIndex], info);
    }
}

namespace Hollowmere.Ui;

/// <summary>A conversation.</summary>
[PopupData(PopupIds.Dialogue)]
public sealed class DialogueParameters
{
    public IReadOnlyList<DialogueStep> Steps { get; init; } = [];

    /// <summary>What is spoken of: it alone stays bright.</summary>
    public UiRect? MaskedAreaTransform { get; init; }

    /// <summary>That can be clicked while somebody speaks, which ends the conversation.</summary>
    public Action? OnMaskedAreaClicked { get; init; }
    public Action? OnClose { get; init; }

    /// <summary>The world behind the speakers loses its colours, and all that lies over it.</summary>
    public bool DesaturateBackground { get; init; }

    /// <summary>They speak of what the camera shows: nothing lies over it.</summary>
    public bool IsPlaceShown { get; init; }
}

/// <summary>People who talk over the running world, one step after another. Each module sees to one matter of a step.</summary>
public sealed class DialoguePopup : MerrowPopup<DialogueParameters>
{
    public static readonly Color DefaultHeaderColor = new(24 / 255f, 138 / 255f, 250 / 255f);

    readonly List<DialogueModule> _modules = [];

    [Wire] UIRoundedHoleImage _holeImage = null!;
    [Wire] CanvasGroup _said = null!;
    [Wire] LastLook _before = null!;
    [Wire] ButtonBehaviour _skipButton = null!;

    /// <summary>Lies over what stays bright.</summary>
    [Wire] Button _maskedAreaButton = null!;

    /// <summary>Stands in its place on the last step.</summary>
    [Wire] UiRect _closeButtonHolder = null!;

    int _currentIndex;

    public override string FaderCategory => "";

    int Count => Parameters.Steps.Count;

    /// <summary>How much of its veil is there, from 0 to 1.</summary>
    public float Share => _holeImage.Object.ActiveInTree ? _holeImage.Get<CanvasGroup>()!.Alpha : 0;

    /// <summary>For popups that have changed below it.</summary>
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
        if (!Parameters.MaskedAreaTransform.Alive()) return;
        RefreshMask();
        if (Parameters.OnMaskedAreaClicked != null) CoverMaskedArea(Parameters.MaskedAreaTransform);
    }

    /// <summary>A lesson's veil or the next speech's may take the place of this one.</summary>
    protected override void EveryFrameLate() => _holeImage.GiveWay(State != PopupState.Closing ? 0
        : MathF.Max(Context.Tutorial.ActiveBehaviour!.TutorialClickableMask.Share, Context.Popups.Get<DialoguePopup>()?.Share ?? 0));

    protected override void OnClose()
    {
        base.OnClose();
        foreach (var module in _modules) module.Close();
        if (Parameters.DesaturateBackground) Context.SharedMaterials.ClearHighlights();
        if (!Context.Popups.IsEmpty() && !Context.Tutorial.IsTutorialActive()) PopupRivu!.Send("Leave");   // only a lesson darkens a window anew
        RegisterEvent<OnScreenChangedEvent>(LeaveOldPlace);
        Parameters.OnClose?.Invoke();
    }

    /// <summary>No lesson darkens the new place, so the veil goes with the old one. Behind a window the player does not see the change.</summary>
    void LeaveOldPlace(OnScreenChangedEvent e)
    {
        if (State == PopupState.Closing && Context.Popups.IsEmpty()) PopupRivu!.Send("Leave");
    }

    protected override void OnClosed() => SetMaskedArea(null);

    /// <summary>A window that opens meanwhile comes up behind the veil: it would flash before the next speech darkens it.</summary>
    void StayAbove()
    {
        if (Transform.SiblingIndex == Transform.Parent!.Count - 1) return;
        Transform.SiblingIndex = int.MaxValue;
        SetMaskedArea(null);                                             // what stayed bright lies below that window now
    }

    void CoverMaskedArea(UiRect area)
    {
        var button = _maskedAreaButton.Object.Rect!;
        Vector3 low = button.ToLocal(area.ToWorld(new(area.Rect.Min, 0))), high = button.ToLocal(area.ToWorld(new(area.Rect.Max, 0)));
        button.SizeDelta = new(high.X - low.X, high.Y - low.Y);
        button.Position = area.ToWorld(new(area.Rect.Center, 0));
        _maskedAreaButton.SetActive(true);
    }

    void OnMaskedAreaClicked()
    {
        CloseSelf();
        Parameters.OnMaskedAreaClicked?.Invoke();
    }

    /// <summary>Behind the last step it ends.</summary>
    void Go(int index)
    {
        _currentIndex = Math.Max(index, 0);
        if (_currentIndex >= Count)
        {
            CloseSelf();
            return;
        }
        if (State == PopupState.Open) _before.Replace(_said);
        var info = new StepInfo(_currentIndex == 0, _currentIndex == Count - 1, Count, [.. Parameters.Steps.Select(static step => step.LocaKey)]);
        _skipButton.SetActive(!info.IsLast);
        _closeButtonHolder.SetActive(info.IsLast && Count > 1);
        foreach (var module in _modules) module.SetStep(Parameters.Steps[_currentIndex], info);
    }
}

namespace Hollowmere.Ui;

/// <summary>
/// Lists boosts in a bubble below their indicator: as many as fit into the window, and a button that leads to more of them. A click on the
/// bubble closes it.
/// </summary>
public sealed class ActiveBoostsTooltip : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _boostsParent = null!;
    [Wire] ActiveBoostView _boostPrefab = null!;
    [Wire] SeparatorBehaviour _separatorPrefab = null!;
    [Wire] LayoutSizeFitter _sizeFitter = null!;
    [Wire] ButtonBehaviour _redirectButton = null!;
    [Wire] Button _closeButton = null!;
    [Wire] CanvasGroup _canvasGroup = null!;
    [Wire, Plays("Reset FadeIn FadeOut")] MotionGraph _rivu = null!;

    /// <summary>The feature that the boost shop needs.</summary>
    [Wire] string _featureId = "";

    public bool IsOpen => _canvasGroup.BlocksPointer;

    public void Init(IReadOnlyList<BoostData> boosts)
    {
        InitVisuals(boosts);
        _closeButton.SetOnClickListener(Hide);
        _redirectButton.Init(OnRedirectClicked);
        SetOpen(false, "Reset");
    }

    public void Show() => SetOpen(true, "FadeIn");

    public void Hide() => Close();

    /// <summary>Hides the bubble. Returns false if it is not open.</summary>
    public bool Close()
    {
        if (!IsOpen) return false;
        SetOpen(false, "FadeOut");
        return true;
    }

    /// <summary>Hides a bubble that was still open when its popup was closed.</summary>
    protected override void WhenEnabled() => SetOpen(false, "Reset");

    void SetOpen(bool isOpen, string motion)
    {
        _closeButton.SetActive(isOpen);
        _canvasGroup.BlocksPointer = isOpen;
        _rivu.StopAndSendEvent(motion);
    }

    /// <summary>Fills the bubble. It can be open meanwhile.</summary>
    public void InitVisuals(IReadOnlyList<BoostData> boosts)
    {
        Context.Pool.ReturnChildren(_boostPrefab, _boostsParent);
        Context.Pool.ReturnChildren(_separatorPrefab, _boostsParent);
        _redirectButton.SetActive(Context.GetManager<BoostsPresenter>()!.CanOpenShop(_featureId));
        int count = GetMaxTooltipCount(boosts);
        for (int i = 0; i < count; i++)
        {
            if (i > 0) Context.Pool.Retrieve(_separatorPrefab, _boostsParent);
            Context.Pool.Retrieve(_boostPrefab, _boostsParent)!.Init(boosts[i]);
        }
        _redirectButton.Transform.SiblingIndex = _boostsParent.Count - 1;
        _sizeFitter.RecalculateSize();
    }

    /// <summary>Returns how many rows fit between the upper edge of the bubble and the lower edge of the window.</summary>
    int GetMaxTooltipCount(IReadOnlyList<BoostData> boosts)
    {
        float spacing = _sizeFitter.GetSpacing(), height = _boostsParent.Rect.Max.Y - _boostsParent.ToLocal(default).Y;
        float room = height - _sizeFitter.Padding.Along(Axis.Vertical) - spacing - HeightOf(_redirectButton);
        return Math.Clamp((int)(room / (2 * spacing + HeightOf(_boostPrefab) + HeightOf(_separatorPrefab))), 0, boosts.Count);
    }

    static float HeightOf(Component view) => view.Object.Rect!.Size.Y;

    void OnRedirectClicked()
    {
        Hide();
        Context.GetManager<BoostsPresenter>()!.OpenShop();
    }
}

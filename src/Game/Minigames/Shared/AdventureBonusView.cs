/*
 * Places rewards along a progress bar and switches their look as progress passes them.
 * AdventureBonusesView retrieves pooled views, puts each at its share of the bar and passes
 * progress on through UpdateState. Each AdventureBonusView compares that with its own threshold.
 * Call UpdateState after Init or Add, since neither sets the look.
 */
namespace Hollowmere.Minigames;

/// <summary>Something that can be won, at its mark on a progress bar.</summary>
public sealed class AdventureBonusView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Text _thresholdText = null!;
    [Wire] Image _iconImage = null!;
    [Wire] CanvasGroup _look = null!;
    [Wire] CrossFader _before = null!;
    [Wire] StateMachineComponent _looks = null!;
    [Wire] TooltipTarget _tooltip = null!;
    [Wire, Plays("Pulse")] MotionGraph _rivu = null!;

    int _threshold;
    /// <summary>
    /// Null from Init until the first SetVisible, which therefore sets the look without an effect.
    /// </summary>
    bool? _isReached;

    public void Init(Item item, int threshold)
    {
        Context.Assets.LoadSprite(_iconImage, item, out var visuals);
        _tooltip.Init(visuals.Name, string.IsNullOrEmpty(visuals.Description) ? null : "$" + visuals.Description);
        Init(threshold, threshold.ToString(CultureInfo.InvariantCulture));
    }

    /// <param name="hint">The key of the text that explains the bonus.</param>
    public void Init(string? spriteId, int threshold, string label, string hint)
    {
        Context.Assets.LoadSprite(_iconImage, spriteId);
        _tooltip.Init(null, "$" + hint.Translate(label));
        Init(threshold, label);
    }

    /// <summary>
    /// Changes the look and hides nothing. With a threshold of 50, a value of 49 gives "Beyond" and
    /// 50 gives "Reached".
    /// </summary>
    public void SetVisible(int current)
    {
        bool reached = current >= _threshold;
        if (reached == _isReached) return;
        if (_isReached != null)
        {
            _before.Take(_look);
            _rivu.Send("Pulse");
        }
        _isReached = reached;
        _looks.SetState(reached ? "Reached" : "Beyond");
    }

    /// <summary>
    /// Forgets the last state too, because a pooled view would otherwise pulse for the reward it
    /// showed before.
    /// </summary>
    void Init(int threshold, string label) => (_threshold, _thresholdText.Value, _isReached) = (threshold, label, null);
}

/// <summary>The rewards along a progress bar.</summary>
public sealed class AdventureBonusesView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] AdventureBonusView _bonusPrefab = null!;

    readonly List<AdventureBonusView> _bonusViews = [];

    public void Init(int maxValue, IEnumerable<BonusRewardItem> bonuses)
    {
        Clear();
        // A threshold of 30 on a bar up to 120 gives 0.25. The cast keeps the fraction, and
        // Math.Max avoids dividing by zero.
        foreach (var (threshold, item) in bonuses) Add((float)threshold / Math.Max(1, maxValue)).Init(item, threshold);
    }

    public void Clear()
    {
        Context.Pool.ReturnChildren(_bonusPrefab, Transform);
        _bonusViews.Clear();
    }

    /// <param name="share">The place on the bar, as a share of its length.</param>
    public AdventureBonusView Add(float share)
    {
        var view = Context.Pool.Retrieve(_bonusPrefab, Transform)!;
        var rect = view.Object.Rect!;
        // Equal anchors tie the view to one point of the bar, whatever its length. A share above 1
        // stays at the end.
        rect.AnchorMin = rect.AnchorMax = new Vector2(Math.Min(share, 1), 0.5f);
        // Clears any offset, so that the view sits exactly on its anchor.
        rect.AnchoredPosition = default;
        _bonusViews.Add(view);
        return view;
    }

    public void UpdateState(int currentValue)
    {
        foreach (var view in _bonusViews) view.SetVisible(currentValue);
    }
}

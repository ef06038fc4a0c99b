namespace Hollowmere.Ui;

/// <summary>The line between two segments of a bar.</summary>
public sealed class SeparatorBehaviour : Behaviour;

/// <summary>A bar that is divided into as many segments as there are steps.</summary>
public sealed class SeparatorSlider : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _separatorParent = null!;
    [Wire] SeparatorBehaviour _separatorPrefab = null!;
    [Wire] UiRect? _blocker;
    [Wire] ProgressBarFillAmountComponent _slider = null!;

    int _maxValue;

    public void Init(int maxValue, int value = 0)
    {
        _maxValue = maxValue;
        Context.Pool.ReturnChildren(_separatorPrefab, _separatorParent);
        for (int i = 1; i < maxValue; i++)
            Place(Context.Pool.Retrieve(_separatorPrefab, _separatorParent)!.Object.Rect!, (float)i / maxValue);
        if (_blocker.Alive()) _blocker.SiblingIndex = int.MaxValue;
        Set(value);
    }

    public void Set(int value) => _slider.SetProgress(value, _maxValue);

    static void Place(UiRect separator, float share) => (separator.AnchorMin, separator.AnchorMax, separator.AnchoredPosition) =
        (separator.AnchorMin with { X = share }, separator.AnchorMax with { X = share }, Vector2.Zero);
}

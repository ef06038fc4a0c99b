namespace Utils.Extensions.UI;

public static class CanvasGroupExtensions
{
    public static void Show(this CanvasGroup group) => Set(group, seen: true);
    public static void Hide(this CanvasGroup group) => Set(group, seen: false);

    static void Set(CanvasGroup group, bool seen)
    {
        group.Alpha = seen ? 1 : 0;
        group.Interactable = group.BlocksPointer = seen;
    }
}

public static class ToggleExtensions
{
    public static void SetOnValueChangedListener(this Toggle toggle, Action<bool> listener) => toggle.SetOnChangedListener(listener);
}

public static class SliderExtensions
{
    public static void SetOnValueChangedListener(this Slider slider, Action<float> listener) => UiExtensions.Replace(slider.Changed, listener);

    public static void SetMinMax(this Slider slider, float min, float max) => Set(slider, min, max, whole: false);

    /// <summary>Also restricts the slider to whole numbers.</summary>
    public static void SetMinMax(this Slider slider, int min, int max) => Set(slider, min, max, whole: true);

    static void Set(Slider slider, float min, float max, bool whole) => (slider.Whole, slider.Min, slider.Max) = (whole, min, max);
}

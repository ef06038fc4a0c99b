namespace Corvane.Common.UxLibrary;

/// <summary>A progress bar that shows a value out of a maximum. Both may also stand in a text, as "3/10".</summary>
public abstract class BaseProgressBarComponent : BaseUIComponent
{
    const char Separator = '/';

    [Wire] Text? _progressText;

    protected Slider ProgressIndicator => field ??= Get<Slider>()!;

    protected void SetProgressText(string currentValue, string maxValue)
    {
        if (_progressText != null) _progressText.Value = $"{currentValue}{Separator}{maxValue}";
    }
}

/// <summary>A progress bar for values that the view formats itself, or that are too large for whole numbers. It is not animated.</summary>
public sealed class ProgressBarFormattedComponent : BaseProgressBarComponent
{
    public void SetProgress(string formattedCurrentValue, string formattedMaxValue, double currentValue, double maxValue)
    {
        SetProgressText(formattedCurrentValue, formattedMaxValue);
        ProgressIndicator.Value = (float)(currentValue / maxValue);
    }
}

namespace Hollowmere.Ui;

/// <summary>How loud something is, as a bar and in per cent.</summary>
public sealed class VolumeSlider : Behaviour
{
    [Wire] Slider _slider = null!;
    [Wire] Text _valueText = null!;

    public void Init(float volume, Action<float> onChanged)
    {
        _slider.Changed.Clear();
        _slider.Value = volume;
        _slider.Changed.Add(onChanged);
        _slider.Changed.Add(Show);
        Show(volume);
    }

    void Show(float volume) => LocalizationBehaviour.Handle(_valueText, "number.percent", (int)MathF.Round(volume * 100));
}

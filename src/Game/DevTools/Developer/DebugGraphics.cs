/*
 * Lets a tester change rendering settings while the game runs, by writing them straight to the
 * device or to the host's Shading and showing the result in a label. Each component reads the
 * present values when it is enabled, so its display also reflects changes made elsewhere. The
 * ambient occlusion switch shows or hides the panel with the finer settings, which works on the
 * same Shading.
 */
namespace Hollowmere.DevTools;

/// <summary>Changes how smooth edges are, until the game ends.</summary>
public sealed class DebugMSAABehaviour : Behaviour
{
    static readonly int[] MSAA = [1, 2, 4];

    [Wire] Button _button = null!;
    [Wire] Text _text = null!;

    protected override void WhenEnabled()
    {
        _button.SetOnClickListener(SetNextMSAA);
        UpdateText();
    }

    void SetNextMSAA()
    {
        // Steps through 1, 2, 4 and back to 1. A count that isn't in the array has index -1, so
        // the next one is the first entry, 1.
        Device.Samples = MSAA[(Array.IndexOf(MSAA, Device.Samples) + 1) % MSAA.Length];
        UpdateText();
    }

    /// <summary>
    /// Reads the count back from the device, so the label shows what is in force there and not what
    /// was asked for.
    /// </summary>
    void UpdateText() => _text.Value = $"MSAA {Device.Samples}x";
}

/// <summary>Switches between drawing all copies of a model at once and drawing each by itself.</summary>
public sealed class DebugSRPBehaviour : Behaviour
{
    [Wire] Button _button = null!;
    [Wire] Text _text = null!;

    protected override void WhenEnabled()
    {
        _button.SetOnClickListener(() => Set(!Host.Current.Get<Shading>().Batching));
        // Writes the present value back unchanged, just to fill the label.
        Set(Host.Current.Get<Shading>().Batching);
    }

    void Set(bool isActive)
    {
        Host.Current.Get<Shading>().Batching = isActive;
        _text.Value = $"SRP Batcher {(isActive ? "Enabled" : "Disabled")}";
    }
}

/// <summary>Switches ambient occlusion on and off.</summary>
public sealed class DebugSSAOBehaviour : Behaviour
{
    [Wire] Button _button = null!;
    [Wire] Text _text = null!;
    [Wire] DebugSSAOPanel _panel = null!;

    protected override void WhenEnabled()
    {
        _button.SetOnClickListener(() => Set(!Host.Current.Get<Shading>().Occlusion));
        Set(Host.Current.Get<Shading>().Occlusion);
    }

    /// <summary>
    /// Keeps the panel visible exactly while occlusion is on, also when WhenEnabled passes in the
    /// present value.
    /// </summary>
    void Set(bool isActive)
    {
        (Host.Current.Get<Shading>().Occlusion, _panel.Object.Active) = (isActive, isActive);
        _text.Value = $"SSAO {(isActive ? "Enabled" : "Disabled")}";
    }
}

/// <summary>Sets the resolution, the intensity and the radius of the ambient occlusion.</summary>
public sealed class DebugSSAOPanel : Behaviour
{
    const float Most = 5;

    [Wire] ToggleBehaviour _downsample = null!;
    [Wire] Slider _intensity = null!, _radius = null!;
    [Wire] Text _intensityText = null!, _radiusText = null!;

    protected override void WhenEnabled()
    {
        var shading = Host.Current.Get<Shading>();
        _downsample.Init(shading.Downsample, "Downsample", isOn => shading.Downsample = isOn);
        Bind(_intensity, shading.Intensity, value => (shading.Intensity, _intensityText.Value) = (value, Write("Intensity", value)));
        Bind(_radius, shading.Radius, value => (shading.Radius, _radiusText.Value) = (value, Write("Radius", value)));
    }

    /// <summary>
    /// Runs at each enabling, so the handlers are cleared first; otherwise they would pile up, and
    /// an old one could react to the assignment of the value. The new handler is added after that
    /// assignment and called once by hand, which fills the label.
    /// </summary>
    static void Bind(Slider slider, float value, Action<float> set)
    {
        slider.Max = Most;
        slider.Changed.Clear();
        slider.Value = value;
        slider.Changed.Add(set);
        set(value);
    }

    /// <summary>
    /// The invariant culture gives a decimal point on every machine: 0.5 becomes "Radius: 0.50".
    /// </summary>
    static string Write(string name, float value) => string.Create(CultureInfo.InvariantCulture, $"{name}: {value:F2}");
}

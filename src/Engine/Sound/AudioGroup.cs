namespace Engine;

/// <summary>Sounds that become louder and softer together: those of the game, or its music.</summary>
public sealed class AudioGroup : DataAsset
{
    const float Silence = -80;

    readonly Dictionary<string, float> _decibels = [];

    /// <summary>The player's own setting, 0 to 1.</summary>
    [Wire]
    public float Volume { get; set; } = 1;

    /// <summary>Further volumes by name, in decibels: 0 changes nothing, -80 is silence.</summary>
    public float this[string name]
    {
        get => _decibels.GetValueOrDefault(name);
        set => _decibels[name] = value;
    }

    internal float Gain
    {
        get
        {
            float sum = 0;
            foreach (float decibels in _decibels.Values) sum += decibels;
            return sum <= Silence ? 0 : Volume * MathF.Pow(10, sum / 20);
        }
    }
}

namespace Engine;

/// <summary>The colours by which a control's image is multiplied, for each state.</summary>
[Wire]
public record struct StateColors
{
    public StateColors() { }

    public Color Normal { get; set; } = Color.White;

    /// <summary>If null, the control gets slightly lighter under the pointer, or darker if its image is pale.</summary>
    public Color? Hovered { get; set; }
    public Color Pressed { get; set; } = Color.White;
    public Color Selected { get; set; } = Color.White;
    public Color Disabled { get; set; } = Color.White;
    public float Multiplier { get; set; } = 1;
}

/// <summary>The sprites that a control's image shows in each state. A state without a sprite shows the normal one.</summary>
[Wire]
public record struct StateSprites
{
    public Sprite? Hovered { get; set; }
    public Sprite? Pressed { get; set; }
    public Sprite? Selected { get; set; }
    public Sprite? Disabled { get; set; }
}

namespace Engine;

/// <summary>What a control's image is multiplied with, by state.</summary>
[Wire]
public record struct StateColors
{
    public StateColors() { }

    public Color Normal { get; set; } = Color.White;

    /// <summary>Without one a control gets a little lighter, or darker where it is pale.</summary>
    public Color? Hovered { get; set; }
    public Color Pressed { get; set; } = Color.White;
    public Color Selected { get; set; } = Color.White;
    public Color Disabled { get; set; } = Color.White;
    public float Multiplier { get; set; } = 1;
}

/// <summary>What a control's image shows, by state; what is not set shows the normal sprite.</summary>
[Wire]
public record struct StateSprites
{
    public Sprite? Hovered { get; set; }
    public Sprite? Pressed { get; set; }
    public Sprite? Selected { get; set; }
    public Sprite? Disabled { get; set; }
}
